import {
  isNumber,
  isNumberOrText,
  isRecord,
  isText,
  listOf,
  partlyChecked,
  shape,
} from '@/shell/guards/shape'
import type { ClassicGifts, ReceivedGift, ReceivedGiftItem } from '@/shell/records/classicGifts'
import { App } from '../app'

const HOUR = 3_600_000

const isItem = partlyChecked<ReceivedGiftItem>({ id: isNumberOrText, name: isText })
const hasItems = shape<{ items: ReceivedGiftItem[] }>({ items: listOf(isItem) })
const hasId = shape<{ id: number | string; pledged: number }>({ id: isNumberOrText, pledged: isNumber })

const isGift = (value: unknown): value is ReceivedGift =>
  hasId(value) && hasItems(value) && value.items.length > 0

export const isGiftList = listOf(isGift)
export const isGifts = (value: unknown): value is ClassicGifts => isRecord(value) && isGiftList(value.list)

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
