import {
  isCode,
  isId,
  isIdOrNull,
  isNumber,
  isSwitch,
  isText,
  listOf,
  partlyChecked,
} from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { giftUserData } from '@/shell/records/classicGifts'
import { classicPayments } from '@/shell/records/classicPayments'
import { sharingUserData } from '@/shell/records/classicSharing'
import type { ClassicItem, ClassicSection, RegistryGiftCardBrand, RegItems } from '@/shell/records/regitems'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

export const areItems = listOf(
  partlyChecked<ClassicItem>({ id: isId, name: isText, item_section_id: isIdOrNull }),
)
export const areSections = listOf(partlyChecked<ClassicSection>({ id: isId, title: isText }))

/** The fields that a response needs to replace the gift list. */
export const isRegItems = partlyChecked<RegItems>({
  list: areItems,
  section_list: areSections,
  giftcardBrands: listOf(partlyChecked<RegistryGiftCardBrand>({ id: isId })),
})

export const isPayments = classicPayments.check
export const isCurrency = partlyChecked<Part<'currency'>>({
  code: isCode,
  symbol: isText,
  allow_credit_card: isSwitch,
})

/** The fields that the page and the first screens use without checking that they exist. */
export const isUserData = partlyChecked<ClassicUserData>({
  userid: isNumber,
  payments: isPayments,
  currency: isCurrency,
  ...giftUserData,
  ...sharingUserData,
  regitems: isRegItems,
})
