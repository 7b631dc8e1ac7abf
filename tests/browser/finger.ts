import type { Locator, Page } from 'playwright-core'

const STEP = 12
const FRAME = 16

/** Holds an element with a finger, goes up or down to a height on the screen, step by step, and lets go there. */
export async function dragTo(page: Page, from: Locator, toY: number): Promise<void> {
  await from.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const box = (await from.boundingBox())!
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
  // What lies under the finger is looked at every 50 ms.
  await page.waitForTimeout(200)
  await touch('touchEnd')
}
