import { expect, it } from 'vitest'
import { isPhoneNumberValid, isValidPassword, removeNonNumeric, urlRegexp } from './checks'

it.each([
  ['$1,250.99', '1250'],
  ['12,50 €', '12'],
])('reads the amount %j as %j', (typed, amount) => {
  expect(removeNonNumeric(typed)).toBe(amount)
})

it.each([
  ['+1 (555) 010-0199', true],
  [' 12345 ', true],
  ['(12) - 3', false],
  ['call 12345', false],
])('accepts %j as a phone number: %s', (text, valid) => {
  expect(isPhoneNumberValid(text)).toBe(valid)
})

it.each([
  ['Honey-m00n', true],
  ['honey-m00n', false],
  ['Honeym00n', false],
  ['Ho-m00n', false],
])('accepts %j as a safe password: %s', (text, valid) => {
  expect(isValidPassword(text)).toBe(valid)
})

it.each([
  ['example.com', true],
  ['https://shop.example.co.uk:8080/a?b=1#c', true],
  ['http://ana:secret@example.com', true],
  ['https://münchen.example', true],
  ['93.184.216.34/list', true],
  ['http://192.168.0.1', false],
  ['http://10.1.2.3/', false],
  ['http://172.20.1.2', false],
  ['localhost', false],
  ['javascript:alert(1)', false],
  ['example.com/a b', false],
])('accepts %j as a web address: %s', (text, valid) => {
  expect(urlRegexp.test(text)).toBe(valid)
})
