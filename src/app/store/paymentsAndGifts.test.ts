import { expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import { useDestinationNeedsStore } from './destination_needs'
import { useRegistrantsStore } from './registrants'

it.each([
  [
    'registrants',
    useRegistrantsStore,
    [
      [undefined, 1],
      [undefined, 2],
      [false, 2],
      [{}, 3],
      [true, 4],
    ],
  ],
] as const)('asks for %s only when it has to', async (_, useModule, calls) => {
  const { requests } = signIn()
  for (const [force, expected] of calls) {
    await useModule().load(force)
    expect(requests, `after ${JSON.stringify(force)}`).toHaveLength(expected)
  }
})

it("writes the couple's names as text within markup", () => {
  const registrants = useRegistrantsStore()
  const person = { mname: null, lname: 'Ray', type: 'partner' }
  registrants.registrants = [
    { ...person, fname: '<b>Ana</b>' },
    { ...person, fname: 'Ben' },
    { ...person, fname: null },
  ]
  expect(registrants.registrantsNames).toBe('&lt;b&gt;Ana&lt;/b&gt; &amp; Ben')
})

it('keeps the travel needs that were saved while an older answer was on its way', async () => {
  let answer: (reply: Response) => void = () => {}
  const late = new Promise<Response>((resolve) => (answer = resolve))
  const { service } = signIn(({ method }) => (method === 'GET' ? late : undefined))
  const needs = useDestinationNeedsStore()
  const loading = needs.fetchUserNeeds()
  await needs.saveNeeds({ cruises: true })
  answer(Response.json({ data: { needs: { cruises: false } } }))
  await loading
  expect(needs.needs).toEqual({ cruises: true })
  expect(service.couple.settings.travelNeeds).toEqual({ cruises: true })
})
