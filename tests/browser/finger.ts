import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'

const STEP = 12
const FRAME = 16
/** The drag library looks for the finger every 50 ms. */
const LOOK = 50

/** Whether the dragged entry has come to a height on the screen, or would be deleted there. */
const hasFollowed = (page: Page, y: number) =>
  page.evaluate((height) => {
    if (document.querySelector('.sortable-zone.over')) return true
    const entry = document.querySelector('.sortable-list > .sortable-ghost')?.getBoundingClientRect()
    return Boolean(entry && entry.top <= height && height <= entry.bottom)
  }, y)

const isSortable = (handle: Locator) =>
  handle.evaluate((element) =>
    Object.keys(element.closest('.sortable-list')!).some((key) => key.startsWith('Sortable')),
  )

/**
 * Drags an entry of a list by touch to a height on the screen, and drops it as soon as the list has followed, but not
 * before it has rested there for some milliseconds. Fingers never hold still.
 */
export async function dragTo(page: Page, handle: Locator, toY: number, rest = 0): Promise<void> {
  await expect.poll(() => isSortable(handle)).toBe(true)
  await handle.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const box = (await handle.boundingBox())!
  const x = box.x + box.width / 2
  let y = box.y + box.height / 2
  const devTools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd') =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] })
  await touch('touchStart')
  while (y !== toY) {
    y += Math.max(-STEP, Math.min(STEP, toY - y))
    await touch('touchMove')
    await page.waitForTimeout(FRAME)
  }
  const tremble = async () => {
    y = y === toY ? toY + 1 : toY
    await touch('touchMove')
    await page.waitForTimeout(LOOK)
  }
  for (let waited = 0; waited < rest; waited += LOOK) await tremble()
  await expect
    .poll(async () => {
      await tremble()
      return hasFollowed(page, toY)
    })
    .toBe(true)
  await touch('touchEnd')
}
