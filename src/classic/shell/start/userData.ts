import { ifUsable, isNumber, isRecord, isSwitch, isText, partlyChecked, readAs } from '@/shell/guards/shape'
import { ownUserData, type ClassicUserData } from '@/shell/records/classic'
import { giftUserData } from '@/shell/records/classicGifts'
import { classicPayments } from '@/shell/records/classicPayments'
import { sharingUserData } from '@/shell/records/classicSharing'
import { isRegItems, type RegItems } from '@/shell/records/regitems'
import { App } from '../app'

export const isPayments = classicPayments.check
export const isCurrency = partlyChecked<ClassicUserData['currency']>({
  code: isText,
  symbol: isText,
  allow_credit_card: isSwitch,
  minimum_amount: ifUsable(isNumber, 0),
  maximum_amount: ifUsable(isNumber, Infinity),
})

export const isUserData = partlyChecked<ClassicUserData>({
  ...ownUserData,
  ...giftUserData,
  ...sharingUserData,
  payments: isPayments,
  currency: isCurrency,
})

/** Reads the gift list from the response to a change. Other parts that the response lacks stay as they are. */
export const readRegItems = (reply: unknown): RegItems =>
  readAs(
    isRecord(reply) && reply.list !== undefined && { ...App.userData.regitems, ...reply },
    isRegItems,
    'the gift list',
  )
