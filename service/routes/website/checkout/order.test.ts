import { expect, it } from 'vitest'
import { receivedGifts } from '../../../records/classic/classicGifts'
import { walletBalance } from '../../../records/money/gifts'
import { createService } from '../../../service'

/** A guest who is about to pay for two surf lessons and a casserole. */
function checkout() {
  const service = createService()
  const { couple } = service
  const visit = (path: string, fields?: Record<string, string>) =>
    service.fetch(
      new Request(
        `http://wishvale.test${path}`,
        fields && { method: 'POST', body: new URLSearchParams(fields) },
      ),
    )
  const wish = (name: string) => couple.registry.items.find((item) => item.name === name)!
  const [lesson, casserole] = [wish('Surf Lesson'), wish('Cast-Iron Casserole')]
  const cart = { id: 9001, lines: [lesson, casserole].map(({ id, price }) => ({ itemid: id, amount: Number(price), quantity: 1 })) } // prettier-ignore
  couple.websiteExtras.carts['browser-'] = cart
  const order = `/order?user_id=${couple.account.id}&cart_id=9001`
  const read = async (answer: Response | Promise<Response>) => (await answer).text()
  /** The values that the form would send now. */
  async function filled(more: Record<string, string> = {}) {
    const page = await read(visit(order))
    const hidden = [...page.matchAll(/type="hidden" name="(\w+)" value="([^"]*)"/g)]
    const fields = Object.fromEntries(hidden.map(([, name = '', value = '']) => [name, value]))
    return { ...fields, name: 'Kim Lee', email: 'kim@example.com', payment: '8', ...more }
  }
  return { couple, cart, lesson, casserole, order, visit, read, filled }
}

it('creates one gift, even if the same order is sent several times', async () => {
  const { couple, cart, order, visit, read, filled } = checkout()
  const balance = walletBalance(couple.gifts)
  const fields = await filled({ message: 'Enjoy!', updates: '1' })
  const replies = await Promise.all([visit(order, fields), visit(order, fields)])
  cart.lines.push({ itemid: couple.registry.items[0]!.id, amount: 100, quantity: 1 })
  for (const reply of [...replies, await visit(order, fields)])
    expect(await read(reply)).toContain('Thank You!')
  expect(walletBalance(couple.gifts)).toBe(balance + 265)
  expect(receivedGifts(couple)[0]).toMatchObject({ giver: 'Kim Lee', total: 265, opened: false })
  expect(cart.lines).toHaveLength(1)
  const { contacts, groups } = couple.guests.contactBook
  const [first, last, , id] = contacts.find((row) => row[2] === 'kim@example.com')!
  expect([first, last, groups[id]]).toEqual(['Kim', 'Lee', { 0: 2, 2: 2, 3: 3 }])
})

it('shows what is missing, and keeps the typed text', async () => {
  const { couple, order, visit, filled } = checkout()
  const before = couple.gifts.purchased.length
  const reply = await visit(
    order,
    await filled({ name: ' ', email: 'kim', message: '</textarea><b>', payment: '4' }),
  )
  const page = await reply.text()
  expect(reply.status).toBe(422)
  for (const text of [
    'who you are',
    'your e-mail address',
    'how you would like',
    '&lt;/textarea&gt;&lt;b&gt;',
  ])
    expect(page).toContain(text)
  expect(couple.gifts.purchased).toHaveLength(before)
})

it('shows what has changed meanwhile before anything is given', async () => {
  const { couple, lesson, casserole, order, visit, read, filled } = checkout()
  const fields = await filled()
  casserole.numRemaining = 0
  const page = await read(visit(order, fields))
  expect(page).toContain('&quot;Cast-Iron Casserole&quot; has already been gifted.')
  expect(page).toContain('Give $55.00')
  lesson.price = 60
  expect(await read(visit(order, await filled()))).toContain('Thank You!')
  expect(couple.gifts.purchased[0]).toMatchObject({ itemname: 'Surf Lesson', itemprice: 60 })
})

it('explains why a cart cannot be paid', async () => {
  const { couple, cart, order, visit, read } = checkout()
  expect(await read(visit(order.replace('9001', '9002')))).toContain('This Cart Has Expired')
  Object.assign(couple.settings.payment_type, { online_payment_type: null, usecash: false })
  expect(await read(visit(order))).toContain('cannot receive gifts yet')
  couple.registry.items = []
  expect(await read(visit(order))).toContain('no longer on the registry')
  cart.lines = []
  expect(await read(visit(order))).toContain('Your Cart Is Empty')
  couple.website.password = 'ferry'
  expect((await visit(order)).status).toBe(404)
})
