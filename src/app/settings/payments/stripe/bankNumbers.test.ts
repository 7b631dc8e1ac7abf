import { expect, it } from 'vitest'
import { checkBankNumbers } from './bankNumbers'

it.each([
  ['US', '110000000', '123', []],
  ['US', '11000000', '12', ['routing_number', 'account_number']],
  ['', '110 000 000', '1'.repeat(18), ['routing_number', 'account_number']],
  ['US', '110000000\n', '١٢٣٤', ['routing_number', 'account_number']],
  ['CA', '12345-678', '1'.repeat(17), []],
  ['CA', '123456789', '123', []],
  ['CA', '1234-5678', '123', ['routing_number']],
  ['UK', '108800', 'GB82WEST12345698765432', []],
  ['GB', '108800', '12345678', ['account_number']],
])('%s: %j and %j', (country, routing_number, account_number, wrong) => {
  const faults = checkBankNumbers(
    { routing_number, account_number, confirm_account_number: account_number },
    country,
  )
  expect(Object.entries(faults).flatMap(([field, fault]) => (fault ? field : []))).toEqual(wrong)
})
