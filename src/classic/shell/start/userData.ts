import { isNumber, isNumberOrText, isText, listOf, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import type { ClassicItem, ClassicSection, RegistryGiftCardBrand, RegItems } from '@/shell/records/regitems'
import { isGifts } from '../gifts/gifts'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

export const areItems = listOf(shape<ClassicItem>({ id: isNumberOrText }))
export const areSections = listOf(shape<ClassicSection>({ id: isNumberOrText, title: isText }))

/** The fields that a response needs to replace the gift list. */
export const isRegItems = shape<RegItems>({
  list: areItems,
  section_list: areSections,
  giftcardBrands: listOf(shape<RegistryGiftCardBrand>({ id: isNumberOrText })),
})

export const isPayments = shape<ClassicPayments>({ currencycode: isText, countrycode: isText })
export const isCurrency = shape<Part<'currency'>>({ code: isText, symbol: isText })

/** The fields that the page and the first screens use without checking that they exist. */
export const isUserData = shape<ClassicUserData>({
  userid: isNumber,
  payments: isPayments,
  currency: isCurrency,
  gifts: isGifts,
  regitems: isRegItems,
})
