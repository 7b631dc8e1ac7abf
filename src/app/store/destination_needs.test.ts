import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useDestinationNeedsStore } from './destination_needs'

it('keeps the travel needs that were saved while an older answer was on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  const late = [new Promise<Response>((resolve) => (answer = resolve))]
  const { service } = signIn(({ method }) => (method === 'GET' ? late.shift() : undefined))
  const needs = useDestinationNeedsStore()
  const loading = needs.load()
  await needs.saveNeeds({ cruises: true })
  answer(Response.json({ data: { needs: { cruises: false } } }))
  await loading
  expect(needs.needs).toEqual({ cruises: true })
  expect(service.couple.settings.travelNeeds).toEqual({ cruises: true })
})

it.each([{}, { needs: [] }])('reads %j as no needs', async (data) => {
  signIn(() => Response.json({ data }))
  await useDestinationNeedsStore().load()
  expect(useDestinationNeedsStore().needs).toEqual({})
})
