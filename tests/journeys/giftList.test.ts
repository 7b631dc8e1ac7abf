import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { dragTo } from '@tests/browser/finger'
import { journey, signIn } from '@tests/browser/journey'
import { bearerOf, mockResponse } from '@tests/browser/serviceControl'

const handle = (page: Page, name: string) => page.getByRole('button', { name: `Move: ${name}`, exact: true })
const names = (page: Page) =>
  page
    .getByRole('button', { name: /^Move: / })
    .evaluateAll((handles) => handles.map((one) => one.getAttribute('aria-label')!.slice(6)))

/** Drags an entry to another place, and waits until the order has been saved. */
const sort = (page: Page, name: string, toY: number) =>
  Promise.all([page.waitForResponse(/reorder/), dragTo(page, handle(page, name), toY)])

async function addWishes(page: Page, count: number) {
  const headers = await bearerOf(page)
  for (let number = 1; number <= count; number++) {
    await page.request.post('/users/registry/add-custom-item', {
      headers,
      form: { txt_item_name: `Wish ${number}`, txt_item_req: 1, txt_item_need: 1, txt_item_price: 20 },
    })
  }
}

journey('a long gift list is sorted and cleared by finger', async ({ phone }) => {
  await signIn(phone)
  await phone.goto('/classic-pages.html#edit/regitems')
  await addWishes(phone, 26)
  await phone.reload()
  await handle(phone, 'Wish 26').waitFor()
  const all = await names(phone)

  // Near the top of the list, the page must not scroll while an entry is dragged.
  await dragTo(phone, handle(phone, all[6]!), 40, 1000)
  await phone.getByRole('button', { name: 'No', exact: true }).tap()
  expect(await names(phone)).toEqual(all)

  await dragTo(phone, handle(phone, 'Linen Bedding'), 30)
  await phone.getByRole('button', { name: 'No', exact: true }).tap()
  expect(await names(phone)).toEqual(all)

  await dragTo(phone, handle(phone, 'Linen Bedding'), 30)
  await phone.getByRole('button', { name: 'Yes' }).tap()
  await handle(phone, 'Linen Bedding').waitFor({ state: 'detached' })

  // An entry that is dropped on one of the page's bars lands on the entry behind the bar.
  await sort(phone, 'Wish 3', 760)
  expect((await handle(phone, 'Wish 3').boundingBox())!.y).toBeGreaterThan(650)

  await sort(phone, 'Cast-Iron Casserole', 250)
  const sorted = await names(phone)
  expect(sorted.indexOf('Cast-Iron Casserole')).toBeLessThan(all.indexOf('Cast-Iron Casserole'))

  await phone.reload()
  await handle(phone, 'Wish 26').waitFor()
  expect(await names(phone)).toEqual(sorted)
})

journey(
  'an order that was not saved holds the couple back until it is',
  async ({ phone, expectedErrors }) => {
    expectedErrors.push('500')
    await signIn(phone)
    await phone.goto('/classic-pages.html#edit/regitems')
    await mockResponse(phone, { path: '/SendInfo/registry_item_section_reorder', status: 500, times: 1 })
    await handle(phone, 'Flights to Lisbon').press('ArrowDown')
    const retry = phone.getByRole('button', { name: 'Retry' })
    await retry.waitFor()
    await phone.getByRole('button', { name: 'Add', exact: true }).tap()
    await phone.getByRole('button', { name: 'No', exact: true }).tap()
    await Promise.all([phone.waitForResponse(/reorder/), retry.tap()])
    await phone.getByRole('button', { name: 'Add', exact: true }).tap()
    await phone.getByRole('heading', { name: 'Add an Item' }).waitFor()
  },
)
