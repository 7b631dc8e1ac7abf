import { openPage, replacePage } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'

export const BRAND_LIST = '/gifts/balance/brands'
export const YOUR_GIFT_CARDS = '/gifts/your-gift-cards'

export const redemptionHistory = () => classicScreen('gifts/balance')

export const backToGifts = () => openPage('classic-pages', { screen: 'gifts' })

/** For a screen that will not open: Back must not lead to it, only to be sent on again. */
export const turnAway = () => replacePage('classic-pages', { screen: 'gifts' })
