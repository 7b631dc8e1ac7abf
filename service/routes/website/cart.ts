import type { Context } from 'hono'
import { cartReply, objectionTo } from '../../records/money/carts'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf, refuse } from '../answers'
import { originOf } from '../webForm'
import { cartOf } from './shopper'

type Visit = Context<ServiceEnv>

const ownCart = (context: Visit) => cartOf(context, context.var.couple)

/** The couple's editor also sends this request, but has no cart. */
const linesOf = (context: Visit) =>
  context.var.isGuest ? cartReply(context.var.couple, ownCart(context), originOf(context)) : []

const withCart = (context: Visit) => context.json({ data: { cart: linesOf(context) } })

export function cartRoutes(app: ServiceApp): void {
  app.get('/users/resources/users/:user/cart', withCart)
  app.get('/cart/getCartItemsOnBackButton', (context) =>
    context.json({ data: { cartItems: linesOf(context) } }),
  )

  app.post('/cart/update', async (context) => {
    const { itemid, amount, quantity } = await fieldsOf(context)
    const line = { itemid: Number(itemid), amount: Number(amount), quantity: Number(quantity) }
    const objection = objectionTo(context.var.couple, line)
    if (objection) return refuse(context, { itemid: [objection] })
    const { lines } = ownCart(context)
    const held = lines.find((one) => one.itemid === line.itemid)
    if (held) Object.assign(held, line)
    else lines.push(line)
    return withCart(context)
  })

  app.post('/cart/remove', async (context) => {
    const { itemid } = await fieldsOf(context)
    const cart = ownCart(context)
    cart.lines = cart.lines.filter((line) => line.itemid !== Number(itemid))
    return withCart(context)
  })

  app.post('/cart/verify', async (context) => {
    const { frontCartItems } = await fieldsOf(context)
    const held = linesOf(context)
    const expected = held.map(({ cart_item_id, number }) => ({ item_id: cart_item_id, quant: number }))
    const isSame = held.length > 0 && JSON.stringify(frontCartItems) === JSON.stringify(expected)
    const objection = isSame
      ? held
          .map(({ cart_item_id: itemid, price: amount, number: quantity }) =>
            objectionTo(context.var.couple, { itemid, amount, quantity }),
          )
          .find(Boolean)
      : 'Your cart has changed. Please look it over once more.'
    return objection ? refuse(context, { frontCartItems: [objection] }) : context.json({ data: {} })
  })

  app.post('/site/request/phone/reminder', async (context) => {
    const digits = String((await fieldsOf(context)).phone).replace(/\D/g, '')
    return digits.length === 10
      ? context.json({ data: {} })
      : refuse(context, { phone: ['The phone must have 10 digits.'] })
  })
}
