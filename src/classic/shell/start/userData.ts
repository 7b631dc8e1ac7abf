import { isNumber, isText, listOf, shape } from '@/shell/guards/shape'
import type { ClassicPayments, ClassicUserData } from '@/shell/records/classic'

type Part<Name extends keyof ClassicUserData> = ClassicUserData[Name]

/** What the frame and the first screens reach into without asking whether it is there. */
export const isUserData = shape<ClassicUserData>({
  userid: isNumber,
  payments: shape<ClassicPayments>({ currencycode: isText, countrycode: isText }),
  currency: shape<Part<'currency'>>({ code: isText, symbol: isText }),
  regitems: shape<Part<'regitems'>>({
    list: listOf(shape<Part<'regitems'>['list'][number]>({ id: isNumber })),
  }),
})
