import { isNumber, isNumberOrText, isText, listOf, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import type { ClassicItem, ClassicSection, RegistryGiftCardBrand, RegItems } from '@/shell/records/regitems'
import { isGifts } from '../gifts/gifts'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

export const areItems = listOf(shape<ClassicItem>({ id: isNumberOrText }))
export const areSections = listOf(shape<ClassicSection>({ id: isNumberOrText, title: isText }))

/** The least that a reply must hold to replace the couple's gift list. */
export const isRegItems = shape<RegItems>({
  list: areItems,
  section_list: areSections,
  giftcardBrands: listOf(shape<RegistryGiftCardBrand>({ id: isNumberOrText })),
})

export const isPayments = shape<ClassicPayments>({ currencycode: isText, countrycode: isText })
export const isCurrency = shape<Part<'currency'>>({ code: isText, symbol: isText })

/** What the frame and the first screens reach into without asking whether it is there. */
export const isUserData = shape<ClassicUserData>({
  userid: isNumber,
  payments: isPayments,
  currency: isCurrency,
  gifts: isGifts,
  regitems: isRegItems,
})
