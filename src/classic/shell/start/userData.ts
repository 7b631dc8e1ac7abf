import { isNumberOrText, isText, listOf, nullable, shape } from '@/shell/guards/shape'
import type { ClassicPayments, ClassicUserData } from '@/shell/records/classic'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

/** What the frame and the first screens reach into without asking whether it is there. */
export const isUserData = shape<ClassicUserData>({
  userid: isNumberOrText,
  payments: shape<ClassicPayments>({ currencycode: nullable(isText), countrycode: nullable(isText) }),
  currency: shape<Part<'currency'>>({ code: isText, symbol: isText }),
  regitems: shape<Part<'regitems'>>({ list: listOf(shape({ id: isNumberOrText })) }),
})
