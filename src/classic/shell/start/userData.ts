import { isNumber, isRecord, isText, orElse, partlyChecked, readAs } from '@/shell/guards/shape'
import { ownUserData, type ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import { isRegItems, type RegItems } from '@/shell/records/regitems'
import { App } from '../app'
import { isGifts } from '../gifts/gifts'

export const isPayments = partlyChecked<ClassicPayments>({ currencycode: isText, countrycode: isText })
export const isCurrency = partlyChecked<ClassicUserData['currency']>({
  code: isText,
  symbol: isText,
  minimum_amount: orElse(isNumber, 0),
  maximum_amount: orElse(isNumber, Infinity),
})

export const isUserData = partlyChecked<ClassicUserData>({
  ...ownUserData,
  payments: isPayments,
  currency: isCurrency,
  gifts: orElse(isGifts, { list: [] }),
})

/** Reads the gift list from the response to a change. Parts that the response lacks stay as they are. */
export const readRegItems = (reply: unknown): RegItems =>
  readAs(
    isRecord(reply) && { ...App.userData.regitems, list: undefined, ...reply },
    isRegItems,
    'the gift list',
  )
