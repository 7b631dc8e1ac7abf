import { expect, it } from 'vitest'
import { challengePhone, confirmationPhone, maskedEmail, pendingEmail, pendingPhone } from './masks'

it.each([
  [null, '****@****.**', '****@****.**'],
  ['a@example.com', 'a@example.com', '*@example.com'],
  ['ab@example.com', 'ab@example.com', '**@example.com'],
  ['annabel@example.com', 'a*****l@example.com', 'a*****l@example.com'],
  ['ana@b@example.com', 'a*a@b@example.com', '****@****.**'],
])('masks the address %s', (address, masked, pending) => {
  expect([maskedEmail(address), pendingEmail(address, true)]).toEqual([masked, pending])
  expect(pendingEmail(address, false)).toBe(address ?? masked)
})

it.each([
  [null, ['(***) *** ****', '+ (***) *** ****', '(***) ********', '(***) ********']],
  ['8315550142', ['(***) ****** 0142', '(***) *** 0142 ', '(***) *** 0142 ', '(831) 555 0142 ']],
  ['123456', ['(***) ** 3456', '(***) * 56 ', '(***) 4 56 ', '(123) 4 56 ']],
  ['1234', ['(***)  1234', '(***) 4 ', '(**3) 4 ', '(123) 4 ']],
])('masks the number %s', (number, expected) => {
  expect([
    confirmationPhone(number),
    challengePhone(number),
    pendingPhone(number, true),
    pendingPhone(number, false),
  ]).toEqual(expected)
})
