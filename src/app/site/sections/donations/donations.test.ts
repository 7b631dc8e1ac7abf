import { fireEvent, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import type { Couple } from '@service/records/couple'
import { sectionOf } from '@service/records/website'
import { dialog, press, showShop } from '@tests/support/areas/shop'
import { cancel, section } from '@tests/support/areas/website'

const offered = () =>
  [...document.querySelectorAll('[data-id^=gaa-donation]')].map(({ textContent }) => textContent.trim())
const presets = (amounts: (number | string | null)[]) => ({ website }: Couple) => (sectionOf(website, 'DONATIONS').module_data = { amounts }) // prettier-ignore
const canAdd = () => !dialog().getByRole<HTMLButtonElement>('button', { name: 'Add to Cart' }).disabled

async function choose(name: string | RegExp) {
  await press(name, section('DONATIONS'))
  return screen.findByLabelText<HTMLInputElement>('Amount')
}

it.each([
  [
    [25, null, 100],
    ['$25', '$100', 'Other'],
  ],
  [
    ['1,250.00', null, '50.00'],
    ['$1250', '$50', 'Other'],
  ],
  [[25, 50], ['Give']],
])('offers of %j: %j', async (amounts, buttons) => {
  await showShop({ change: presets(amounts) })
  expect(offered()).toEqual(buttons)
})

it('is not there for guests without an any-amount gift', async () => {
  await showShop({ change: ({ registry }) => registry.items.shift() })
  expect(offered()).toEqual([])
})

it('accepts only whole amounts within the limits', async () => {
  await showShop()
  const field = await choose('Other')
  expect([field.getAttribute('aria-invalid'), canAdd()]).toEqual([null, false])
  const type = (text: string) => fireEvent.update(field, text)
  const paste = (text: string) => fireEvent.paste(field, { clipboardData: { getData: () => text } })
  for (const [enter, text, kept, isValid] of [
    [type, '1,5', '1,5', false],
    [type, '12.50', '12.50', false],
    [type, '10.00', '10.00', true],
    [type, '1,000', '1,000', true],
    [type, '15x', '15', true],
    [type, '9', '9', false],
    [type, '10', '10', true],
    [type, '1500', '1500', true],
    [type, '1501', '1501', false],
    [paste, '2.999,50', '', false],
    [paste, '$1,250.00', '1250', true],
    [paste, '$ 80.50', '80', true],
    [paste, 'abc', '', false],
  ] as const) {
    await enter(text)
    expect([text, field.value, canAdd()]).toEqual([text, kept, isValid])
  }
})

it('replaces the amount in the cart by a preset', async () => {
  const { held } = await showShop({ cart: [['Any Amount', 50, 1]], change: presets([75.5, null, null]) })
  expect((await choose(/75\.5/)).value).toBe('75')
  await press('Add to Cart')
  await screen.findByText('Cart Total:')
  expect(held()).toEqual([['Gift Any Amount', 75, 1]])
})

it('adds nothing in the editor', async () => {
  const { sent } = await showShop({ as: 'couple' })
  await choose(/100/)
  await press('Add to Cart')
  await press('Cart', screen)
  expect([screen.queryByRole('dialog'), sent('/cart')]).toEqual([null, []])
})

it('discards cancelled edits, and saves suggested amounts within the limits', async () => {
  const { sent } = await showShop({ as: 'couple' })
  const type = (label: string, text: string) => fireEvent.update(dialog().getByLabelText(label), text)
  await press('Edit', section('DONATIONS'))
  await type('Title', 'Never mind')
  await type('Amount 1', '5')
  expect(offered()[0]).toBe('$5')
  await press('Save')
  dialog().getByText('Please enter amount between 10 and 1500')
  await cancel()
  expect(offered()[0]).toBe('$50')

  await press('Edit', section('DONATIONS'))
  await type('Amount 2', '')
  await press('Save')
  await screen.findByText('Donations changes saved')
  const texts = { name: 'Donations', title: 'Contribute to our Journey!', description: 'Every mile counts.' }
  expect(sent('/site-modules/')).toEqual([{ draft_module_data: { ...texts, amounts: [50, '', 200] } }])
  expect(offered()).toEqual(['$50', '$200', 'Other'])
})
