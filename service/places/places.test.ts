import { expect, it } from 'vitest'
import { createService } from '../service'

it.each([
  ['München', 'Munich, Germany'],
  ['Munchen, Deutschland', 'Munich, Germany'],
  ['muenchen', 'Munich, Germany'],
  ['Munich', 'Munich, Germany'],
  ['Koln', 'Cologne, Germany'],
  ['Roma', 'Rome, Italy'],
  ['Lodz', 'Łódź, Poland'],
  ['Tromso', 'Tromsø, Norway'],
  ['Paris, Texas', 'Paris, TX, USA'],
])('"%s" is found as %s', async (typed, description) => {
  const address = `http://localhost/local-service/places?text=${encodeURIComponent(typed)}`
  const [first] = (await (await createService().fetch(new Request(address))).json()) as object[]
  expect(first).toMatchObject({ description })
})
