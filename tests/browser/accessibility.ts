import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'

/** The part of axe-core that is used here. */
interface Axe {
  run: (options: object) => Promise<{ violations: { id: string; nodes: { html: string }[] }[] }>
}

const AXE = join(import.meta.dirname, '../../node_modules/axe-core/axe.min.js')

/** Returns the accessibility rules that the page violates, with the elements. */
export async function accessibilityFaults(page: Page): Promise<string[]> {
  // Not as a script element, which the Content-Security-Policy of the web site's pages would block.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(await readFile(AXE, 'utf8'))
  // The buttons of a newly opened dialog or payout screen are pale at first.
  await page.waitForFunction(() => !document.querySelector('.wv-resting, .resting'))
  const violations = await page.evaluate(async () => {
    const moves = () => document.getAnimations().filter((one) => one instanceof CSSTransition)
    while (moves().length > 0) await Promise.allSettled(moves().map(({ finished }) => finished))
    const { axe } = window as unknown as { axe: Axe }
    const found = await axe.run({ resultTypes: ['violations'], iframes: false, preload: false })
    return found.violations.map(({ id, nodes }) => ({ id, places: nodes.map(({ html }) => html) }))
  })
  return violations.map(({ id, places }) => `${id}: ${places.join(' ')}`)
}
