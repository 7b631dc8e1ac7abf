import { isNumber, isNumberOrText, isText, listOf, partlyChecked } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import type { ClassicItem, ClassicSection, RegistryGiftCardBrand, RegItems } from '@/shell/records/regitems'
import { isGifts } from '../gifts/gifts'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

export const areItems = listOf(partlyChecked<ClassicItem>({ id: isNumberOrText }))
export const areSections = listOf(partlyChecked<ClassicSection>({ id: isNumberOrText, title: isText }))

/** The fields that a response needs to replace the gift list. */
export const isRegItems = partlyChecked<RegItems>({
  list: areItems,
  section_list: areSections,
  giftcardBrands: listOf(partlyChecked<RegistryGiftCardBrand>({ id: isNumberOrText })),
})

export const isPayments = partlyChecked<ClassicPayments>({ currencycode: isText, countrycode: isText })
export const isCurrency = partlyChecked<Part<'currency'>>({ code: isText, symbol: isText })

/** The fields that the page and the first screens use without checking that they exist. */
export const isUserData = partlyChecked<ClassicUserData>({
  userid: isNumber,
  payments: isPayments,
  currency: isCurrency,
  gifts: isGifts,
  regitems: isRegItems,
})
