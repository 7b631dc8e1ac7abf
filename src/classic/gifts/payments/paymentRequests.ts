import { readAs, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { sendForm } from '../../shell/requests/changes'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { reloadUserData } from '../../shell/start/appData'
import { isCurrency, isPayments } from '../../shell/start/userData'

type PaymentSettings = Pick<ClassicUserData, 'payments' | 'currency'>
type Options = Parameters<typeof sendForm<PaymentSettings>>[2]

const arePaymentSettings = shape<PaymentSettings>({ payments: isPayments, currency: isCurrency })

/**
 * Changes the payment settings. The response contains the two new records, which replace the old ones. `read`
 * extracts them from a response that contains more, and can reject it.
 */
export async function changePayments(
  path: string,
  data: object | undefined,
  { read = (reply) => reply, ...options }: Omit<Options, 'read'> & { read?: (reply: unknown) => unknown },
): Promise<void> {
  const storePayments = numberRequest('payments')
  const storeCurrency = numberRequest('currency')
  const records = await sendForm(path, data, {
    ...options,
    read: (reply) => readAs(read(reply), arePaymentSettings, 'the payment settings'),
  })
  if (!records || (storePayments(records.payments) && storeCurrency(records.currency))) return
  await reloadUserData().catch(console.error)
}
