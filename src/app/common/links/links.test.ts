/*
 * Renders links inside the registry router, with its history in memory and the dashboard open, and
 * checks both the `href` they show and what a press does. A target in the registry app goes
 * through `router.push`; any other leaves through `window.location.assign`, which is mocked. The
 * last test calls the address functions without a component. `WV` is shared, so app mode is set
 * again before each test.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { createMemoryHistory } from 'vue-router'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as browser from '@/platform/browser'
import { WV } from '@/shell/session/wv'
import CheckListItem from '../../dashboard/checklist/CheckListItem.vue'
import { createRegistryRouter } from '../../frame/router/router'
import { inAppOpen, windowOpen } from './open'
import WVRouterLink from './WVRouterLink.vue'

vi.mock('@/platform/browser', { spy: true })

const assign = () => vi.spyOn(window.location, 'assign').mockReturnValue()

async function show(component: typeof WVRouterLink | typeof CheckListItem, props: { to: string }) {
  const router = createRegistryRouter(createMemoryHistory('/'))
  await router.push('/dashboard')
  const view = render(component, { props, slots: { default: 'Go' }, global: { plugins: [router] } })
  return { ...view, router, anchor: screen.getByRole<HTMLAnchorElement>('link') }
}

beforeEach(() => {
  WV.isApp = true
  window.scrollTo = vi.fn<() => void>()
})

describe('a link to a screen', () => {
  // A leading slash makes no difference: "/gifts" is looked up as "gifts", and a path that the
  // registry app does not take becomes the fragment of the classic page.
  it.each([
    ['edit/payments', '/edit/payments'],
    ['/edit/contact', '/edit/contact'],
    ['edit/regitems', 'classic-pages.html#edit/regitems'],
    ['publish', 'classic-pages.html#publish'],
    ['/gifts', 'classic-pages.html#gifts'],
    ['/edit/cover', 'classic-pages.html#edit/cover'],
  ])('%s leads to %s', async (to, href) => {
    const { anchor } = await show(WVRouterLink, { to })
    expect(anchor.getAttribute('href')).toBe(href)
  })

  it('goes there on a press, after its owner heard of it, and leaves other presses to the browser', async () => {
    const { anchor, router, emitted } = await show(WVRouterLink, { to: 'edit/payments' })
    const push = vi.spyOn(router, 'push')
    await fireEvent.click(anchor, { ctrlKey: true })
    expect(push).not.toHaveBeenCalled()

    await fireEvent.click(anchor)
    // The press with Ctrl is reported to the owner as well, which makes two.
    expect(emitted().click).toHaveLength(2)
    expect(window.scrollTo).toHaveBeenCalledWith(0, 0)
    await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/edit/payments'))
  })

  it('keeps the screen for "#", without a step more for Back', async () => {
    const { anchor, router } = await show(WVRouterLink, { to: '#' })
    vi.spyOn(router, 'push')
    await fireEvent.click(anchor)
    expect(window.scrollTo).toHaveBeenCalled()
    // The address is /dashboard before the press too, so checking it proves something only after
    // the push has finished.
    await vi.waitFor(() => expect(router.push).toHaveResolved())
    expect(router.currentRoute.value.fullPath).toBe('/dashboard')
  })
})

describe('an entry of the checklist', () => {
  // A warning outranks the check mark, and the check mark outranks international, which then still
  // shows in the "!".
  it.each([
    [{ checked: true }, 'checked', ''],
    [{ checked: true, international: true }, 'checked', '!'],
    [{ checked: true, warning: true }, 'warning', '!'],
    [{ international: true }, 'international', '!'],
    [{}, 'unchecked', ''],
  ])('%o looks %s', async (flags, look, mark) => {
    const { anchor } = await show(CheckListItem, { to: 'share/url', ...flags })
    expect(anchor.classList).toContain(look)
    // Without a `.mark` element this is undefined, not "", so the element must exist even when it
    // is empty.
    expect(anchor.querySelector('.mark')?.textContent).toBe(mark)
  })

  it('opens the classic screen where there is no other', async () => {
    const leave = assign()
    const { anchor } = await show(CheckListItem, { to: 'edit/regitems' })
    await fireEvent.click(anchor)
    expect(leave).toHaveBeenCalledExactlyOnceWith('classic-pages.html#edit/regitems')
  })
})

it('opens addresses outside the app without leaving it', () => {
  const leave = assign()
  const outside = vi.mocked(browser.openOutside).mockReturnValue()
  windowOpen('/help')
  expect(outside).toHaveBeenLastCalledWith(`${WV.wvHost}help`)
  inAppOpen('/OurRegistry?screenhash=gifts')
  expect(leave).toHaveBeenCalledExactlyOnceWith('classic-pages.html#gifts')

  // On the web site `link` returns the address unchanged and `inAppOpen` does nothing, so the
  // count of `leave` stays at one.
  WV.isApp = false
  windowOpen('/help')
  inAppOpen('/help')
  expect(outside).toHaveBeenLastCalledWith('/help')
  expect(leave).toHaveBeenCalledOnce()
})
