import { beforeEach, expect, it, vi } from 'vitest'
import type { Place } from '@/platform/services/places'
import { SignupDataStore } from '../../signupData'
import { usePlaceChoice } from './usePlaceChoice'

const replies = new Map<string, (place?: Place) => void>()
vi.mock('@/platform/services/places', () => ({
  findPlace: (placeId: string) => new Promise((resolve) => replies.set(placeId, resolve)),
}))

const answer = async (name: string, isKnown = true) => {
  const place = { placeId: name, city: name, stateName: '', stateCode: '', country: 'IT' }
  replies.get(name)?.(isKnown ? place : undefined)
  await Promise.resolve()
  await new Promise((resolve) => setTimeout(resolve))
}

const open = () => usePlaceChoice('location')
const choose = (place: ReturnType<typeof open>, name: string) =>
  void place.locationSelected({ placeId: name, name, description: name })
const kept = () => SignupDataStore.get('location')

beforeEach(() => SignupDataStore.set('location', 'Pisa'))

it('keeps the place chosen last, whatever order the replies come in', async () => {
  const place = open()
  choose(place, 'Rome')
  choose(place, 'Siena')
  expect(place.isChosen()).toBe(false)
  await answer('Siena')
  await answer('Rome')
  expect([kept(), place.text.value, place.isChosen()]).toEqual(['Siena', 'Siena', true])
})

it('does not restore a place after the field was emptied', async () => {
  const place = open()
  choose(place, 'Rome')
  place.textChanged('')
  await answer('Rome')
  expect([kept(), place.text.value, place.isChosen()]).toEqual(['', '', false])
})

it('accepts neither typed text nor a place that the maps service does not know', async () => {
  const place = open()
  place.textChanged('Pisa, the other one')
  expect([kept(), place.isChosen()]).toEqual(['Pisa', false])
  choose(place, 'Rome')
  await answer('Rome', false)
  expect([kept(), place.text.value, place.isChosen()]).toEqual(['Pisa', 'Rome', false])
})
