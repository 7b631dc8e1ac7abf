import { expect, it } from 'vitest'
import type { SignupData, SignupDataStore } from '../signupData'
import { incompleteStep, type StepName } from './stepList'

const names = { fname: 'Ana', lname: 'Silva', partner_fname: 'Ben', partner_lname: 'Carter' }
const marriage = { selected_occasion: 'marriage', event_types: ['home'], ...names }
const dated = { ...marriage, location: 'Rome', event_date: '2027-06-12' }
const honeymoon = { ...dated, event_types: ['honeymoon'], destination: 'Paris' }
const trip = {
  ...names,
  selected_occasion: 'anniversary',
  event_types: ['trip'],
  anniversary_number: '10',
  anniversary_date: '2027-06-12',
  destination_unknown: true,
  departue_not_sure: true,
}
const paid = { country: 'US', legal_first_name: 'Ana', legal_last_name: 'Silva' }

it.each<[StepName, Partial<SignupData>, string | undefined]>([
  ['couple', {}, 'type'],
  ['couple', { ...marriage, event_types: [] }, 'type'],
  ['couple', marriage, undefined],
  ['payment', { ...marriage, lname: '' }, 'couple'],
  ['payment', marriage, 'date-location'],
  ['destination', { ...honeymoon, location: '' }, 'date-location'],
  ['payment', dated, 'payment'],
  ['destination', honeymoon, 'destination'],
  ['payment', honeymoon, 'destination'],
  ['payment', { ...honeymoon, event_types: ['honeymoon', 'home'] }, 'payment'],
  ['email', { ...trip, ...paid }, undefined],
  ['email', { ...trip, ...paid, anniversary_number: null }, 'date-location'],
])('at %s with %o the couple still has to answer %s', (step, answers, missing) => {
  const record: Partial<SignupData> = { event_types: [], ...answers }
  const get = ((field: keyof SignupData) => record[field]) as (typeof SignupDataStore)['get']
  expect(incompleteStep(step, { get })).toBe(missing)
})
