/*
 * Checks that a list from the reply is stored under its own name, and that one left out stays
 * empty.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useFaqsStore } from './faqs'

it('stores the lists in the response', async () => {
  const setup_payments = [{ question: 'Why?', answer: 'Because.' }]
  signIn(() => Response.json({ data: { faqs: { setup_payments } } }))
  const faqs = useFaqsStore()
  await faqs.load()
  expect(faqs).toMatchObject({ setup_payments, prepaid_mastercard: [] })
})
