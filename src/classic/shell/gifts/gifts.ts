import type { ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../app'

const HOUR = 3_600_000

const isGiftOffline = ({ offline }: ReceivedGift) => Boolean(offline)

/** Pledges are shown after an hour, because guests can still cancel them. */
export const isGiftHidden = (gift: ReceivedGift) =>
  isGiftOffline(gift) && gift.pledged * 1000 > Date.now() - HOUR

export const getUnopenedGifts = () =>
  App.userData.gifts.list.filter((gift) => !isGiftHidden(gift) && !gift.opened)

export const getPledgedGifts = () => App.userData.gifts.list.filter(isGiftOffline)

/** Ids are numbers or strings. */
export const giftById = (id: string | number) =>
  App.userData.gifts.list.find((gift) => String(gift.id) === String(id))
