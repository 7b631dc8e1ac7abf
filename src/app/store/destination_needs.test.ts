/*
 * Checks that a late reply cannot undo a newer save, and which replies pass as travel needs.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useDestinationNeedsStore } from './destination_needs'

it('keeps the travel needs that were saved while an older answer was on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  // Holds one reply, so only the first GET waits for it. Later requests get undefined here and go
  // to the ordinary service.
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

// An empty array passes as no needs at all, but a reply without the field is an error.
it.each([
  [{ needs: [] }, true],
  [{}, false],
])('treats %j as a list of needs: %s', async (data, isTaken) => {
  signIn(() => Response.json({ data }))
  const outcome = useDestinationNeedsStore().load()
  await (isTaken ? expect(outcome).resolves.toBeTruthy() : expect(outcome).rejects.toThrow('travel needs'))
})
