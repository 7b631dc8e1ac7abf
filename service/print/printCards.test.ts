/*
 * Orders cards through the whole service and inspects the PDF text that comes back. The cases
 * cover the number of pages, refusals, the paper size and a couple without an address.
 */
import { expect, test } from 'vitest'
import { createService } from '../service'

/** Without a session, as in the phone's own browser. */
async function order(file: string, service = createService()) {
  // `file` must already contain a query, because the user id is appended with "&".
  const address = `http://localhost/users/resources/${file}&userId=${service.couple.account.id}`
  const reply = await service.fetch(new Request(address))
  const text = await reply.text()
  // The line break keeps the page tree's "/Type /Pages" out of the count.
  return reply.ok ? text.match(/\/Type \/Page\n/g)?.length : reply.status
}

test.each([
  ['get-registry-card-pdf?style=1&addQrCode=1', 2],
  ['get-registry-card-pdf?style=6&addQrCode=0', 1],
  ['get-pdf?imageId=603&stampId=null&borderId=null&addQrCode=0', 1],
  ['get-pdf?imageId=601&stampId=4&borderId=5&addQrCode=1', 2],
  ['get-registry-card-pdf?style=7&addQrCode=1', 404],
  ['get-pdf?imageId=1&stampId=null&borderId=null&addQrCode=0', 404],
])(
  '%s gives %i (pages, or a refusal)',
  async (file, outcome) => expect(await order(file)).toBe(outcome),
  60_000,
)

// Letter is 8.5 × 72 = 612 by 11 × 72 = 792 points; the other size is A4.
test.each([
  [4711, '612 792'],
  [4715, '595.28 841.89'],
])('couple %i gets the paper of its country', { timeout: 60_000 }, async (id, size) => {
  const address = `http://localhost/users/resources/get-registry-card-pdf?style=6&userId=${id}`
  const reply = await createService().fetch(new Request(address))
  expect(await reply.text()).toContain(`/MediaBox [0 0 ${size}]`)
})

test('cards of a page without an address have no back', { timeout: 60_000 }, async () => {
  const service = createService()
  // Without a path there is nothing to encode, so addQrCode=1 still gives one page.
  service.couple.user.path = null
  expect(await order('get-registry-card-pdf?style=2&addQrCode=1', service)).toBe(1)
})
