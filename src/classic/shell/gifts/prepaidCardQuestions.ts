import { isAnything, isCode, isRecord, isText, readAs, shape, shownListOf } from '@/shell/guards/shape'
import type { Faq } from '@/shell/records/payments'
import { classicApiClient } from '../requests/clients'

const areFaqs = shownListOf(shape<Faq>({ id: isAnything, question: isCode, answer: isText }))

let known: Faq[] = []

/** Loads the questions once per page. After an error or an empty response, the next call tries again. */
export async function prepaidCardQuestions(): Promise<Faq[]> {
  if (known.length > 0) return known
  const reply = await classicApiClient.get<unknown>('users/resources/faqs').catch(() => undefined)
  const data = isRecord(reply?.data) ? reply.data.data : undefined
  const faqs = isRecord(data) && isRecord(data.faqs) ? data.faqs.prepaid_mastercard : undefined
  known = readAs(faqs, areFaqs, 'questions').map((faq, index) => ({ ...faq, id: index }))
  return known
}
