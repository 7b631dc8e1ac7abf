import type { Locator, Page } from 'playwright-core'

const STEP = 12
const FRAME = 16

/**
 * Drags an element by touch to a height on the screen and drops it there. The drag library checks the position every
 * 50 ms, so the finger stays there for a moment, trembling slightly.
 */
export async function dragTo(page: Page, from: Locator, toY: number, rest = 200): Promise<void> {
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
  for (let waited = 0; waited < rest; waited += 50) {
    y = toY + ((waited / 50) % 2)
    await touch('touchMove')
    await page.waitForTimeout(50)
  }
  await touch('touchEnd')
}
