import userEvent from '@testing-library/user-event'
import { cleanup, render, screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { give } from '@service/records/money/giving'
import { openClassicPage } from '@tests/support/classicPage'
import { pasteCode } from '@tests/support/oneTimeCode'
import type { ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { giftById } from '../../shell/gifts/gifts'
import { router } from '../../shell/navigation/router'
import GiftsItem from './GiftsItem.vue'
import { priceOf, dateLine } from './giftTexts'

type Options = Parameters<typeof openClassicPage>[1]

/** Opens the gift of a giver, or what "gifts/item/<argument>" shows. */
function openGift(giver: string, options?: Options) {
  const page = openClassicPage('settled', options)
  const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  const id = App.userData.gifts.list.find((gift) => gift.giver === giver)?.id ?? giver
  Object.assign(router, { recognizedPath: 'gifts/item', argument: id })
  render(GiftsItem)
  const parcel = page.service.couple.gifts.purchased.find((gift) => String(gift.id) === id)?.parcel
  return { ...page, id, parcel, replaceHash }
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }))
const text = (words: string | RegExp) => screen.findByText(words)

it.each(['', '99999'])('leaves for the list when no gift has the id "%s"', async (id) => {
  const { replaceHash } = openGift(id)
  await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('gifts'))
})

it('opens a new gift once, with all that is in it', async () => {
  const { sent, parcel, id } = openGift('Sofia Marino')
  await text('New Gift!')
  await text('$211')
  expect(screen.getAllByText(/^(\$55|\$60|2 x \$48)$/)).toHaveLength(3)
  await waitFor(() => expect(giftById(id)?.opened).toBe(true))
  expect([parcel?.opened, sent('giftopened').length]).toEqual([true, 1])
  // It counts as the new gift until the couple leaves the screen.
  await text('New Gift!')
})

it('keeps a pledge revealed although an older response arrives late', async () => {
  let answerOpened!: () => void
  const isHeld = new Promise<void>((resolve) => (answerOpened = resolve))
  const { id, sent } = openGift('Uncle Henry', {
    answer: async ({ url }) => void (url.endsWith('giftopened') && (await isHeld)),
  })
  await text('Your guest will pay by check')
  expect(screen.queryByText('$100')).toBeNull()
  await press('reveal the gift now')
  answerOpened()
  await waitFor(() => expect(giftById(id)?.revealed).toBe(true))
  await text('$100')
  expect(sent('giftrevealed')).toHaveLength(1)
})

it.each<[string, Response, boolean]>([
  ['a no', new Response('{"status": "error"}'), false],
  ['a fault', new Response(null, { status: 500 }), false],
  ['a reply without the gifts', new Response('{"status": "ok"}'), false],
])('shows a pledge as received only once it is, and not after %s', async (_, reply) => {
  let fails = true
  const { parcel } = openGift('Uncle Henry', {
    answer: ({ url }) => (fails && url.endsWith('giftreceived') ? reply.clone() : undefined),
  })
  await press('Mark as Received')
  await text('Sorry, there was an error. Please try again.')
  expect([parcel?.received, screen.queryByRole('link', { name: 'Send Note' })]).toEqual([false, null])
  fails = false
  await press('Retry')
  await screen.findByRole('link', { name: 'Send Note' })
  await text('$100')
  expect(parcel).toMatchObject({ received: true, revealed: true })
})

it('shows what a pledge was once it is received, although the server does not count it as revealed', async () => {
  const { service } = openGift('Uncle Henry', {
    async answer(request) {
      if (!request.url.endsWith('giftreceived')) return undefined
      const reply = await (await service.fetch(request)).text()
      return new Response(reply.replaceAll('"revealed":true', '"revealed":false'))
    },
  })
  await press('Mark as Received')
  await text('$100')
  cleanup()
  render(GiftsItem)
  await text('$100')
})

describe('the code of a membership', () => {
  const codes = (all: { brand: string }[]) => all.filter(({ brand }) => brand === 'AMAZON_PRIME').length

  it('comes after a one-time code, and redeems the gift once although the response got lost', async () => {
    const { service, connection, sent, id } = openGift('Cousin Theo')
    service.couple.user.mfa_method = App.userData.mfaMethod = 'EMAIL'
    expect(screen.queryByRole('link', { name: /^Send/ })).toBeNull()
    await press('Reveal Code')
    await pasteCode()
    await waitFor(() => expect(sent('/designated')).toHaveLength(2))
    expect((await screen.findByLabelText<HTMLInputElement>('Your code:')).value).toBe(`PRIME-${id}-GIFT`)
    await screen.findByRole('link', { name: /^Send/ })
    expect([codes(service.couple.gifts.redemptions), connection.losesChanges]).toEqual([1, false])
  })

  it('is looked up when the response to the redemption got lost', async () => {
    let isLost = true
    const { service, id } = openGift('Cousin Theo', {
      answer: async (request) => {
        if (!isLost || !request.url.endsWith('/designated')) return undefined
        isLost = false
        await service.fetch(request)
        return new Response(null, { status: 504 })
      },
    })
    await press('Reveal Code')
    expect((await screen.findByLabelText<HTMLInputElement>('Your code:')).value).toBe(`PRIME-${id}-GIFT`)
    expect(codes(service.couple.gifts.redemptions)).toBe(1)
  })

  it('is not redeemed again if the gifts could not be reloaded after a lost response', async () => {
    const { connection, sent, id } = openGift('Cousin Theo')
    connection.breaks = true
    await press('Reveal Code')
    await text(/there was an error/)
    Object.assign(connection, { breaks: false, losesChanges: false, losesLoads: false })
    await press('Reveal Code')
    expect((await screen.findByLabelText<HTMLInputElement>('Your code:')).value).toBe(`PRIME-${id}-GIFT`)
    expect(sent('/designated')).toHaveLength(1)
  })
})

it.each<[Partial<ReceivedGift>, string]>([
  [{ payment: 'PayPal' }, 'Just now via PayPal from'],
  [{ payment: 'Braintree V2' }, 'Just now via Wishvale from'],
  [{ payment: 'free' }, 'Just now from'],
  [{ payment: 'PayPal', product_type: 'TARGET_EXPERIENCE' }, 'Just now via Target gift registry from'],
  [{ offline: 1 }, 'Pledged Just now by'],
  [{ offline: 1, received: 1 }, 'Received offline Just now'],
  [{ payment: 'PayPal', giver: '' }, 'Just now via PayPal'],
])('says of %j "%s"', (gift, line) => {
  openClassicPage()
  expect(dateLine({ pledged: Date.now() / 1000, payment: '', giver: 'Mia', ...gift } as ReceivedGift)).toBe(
    line,
  )
})

it('shows the price of an item only if it differs from the total', () => {
  const { service } = openClassicPage()
  const [gift] = give(service.couple, { name: '', payment: 8, items: [{ item: null, price: 50, name: 'x' }] })
  const item = { id: 1, name: 'x', imgl: '', imgt: '', price: gift!.itemprice, number: 1 }
  const half = { ...item, number: 3, price: 12.5 }
  expect([priceOf(item, 1), priceOf(item, 2), priceOf(half, 1)]).toEqual([undefined, '$50', '3 x $12.50'])
})
