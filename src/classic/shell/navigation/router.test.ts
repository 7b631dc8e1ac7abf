import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { hashFollowed, openClassicPage } from '@tests/support/classicPage'
import { pageGlobal } from '@/platform/pageGlobals'
import { whileRunning } from '@/shell/changes/running'
import { router } from './router'

const UNSAVED = 'Your changes have not been saved.'
const PROCEED = '\n\nLeave this page anyway?'

const shown = vi.fn()
let hashBeforeStart: string[]
const asked = vi.fn<(question: string) => boolean>()

/** What the couple does: follows a link, uses the browser's Back, or taps something that calls `gotoHash`. */
const moves = {
  link: (hash: string) => void (location.hash = hash),
  code: (hash: string) => void router.gotoHash(hash),
}

beforeAll(() => {
  location.hash = 'edit/payments'
  router.start()
  router.setCallback(shown)
  router.initialize()
  hashBeforeStart = router.oldHash
})

beforeEach(async () => {
  openClassicPage()
  vi.stubGlobal('confirm', asked)
  asked.mockReset().mockReturnValue(true)
  router.setDirty(false)
  router.setDirtyRegExp(null)
  router.gotoHash('edit/names')
  await hashFollowed()
  shown.mockReset()
})

it('accepts the first hash twice without storing it as the previous one', () => {
  expect(hashBeforeStart).toEqual([''])
})

describe.each(['link', 'code'] as const)('leaving by %s', (by) => {
  it.each([true, false])('waits for a running save, and then asks only if it has failed', async (isSaved) => {
    router.setDirty(true)
    let end = () => {}
    const save = whileRunning(() => new Promise<void>((resolve) => (end = resolve)))
    moves[by]('share/contacts')
    await hashFollowed()
    expect([asked, shown].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
    if (isSaved) router.setDirty(false)
    end()
    await save
    await hashFollowed()
    expect([asked, shown].map(({ mock }) => mock.calls.length)).toEqual([isSaved ? 0 : 1, 1])
  })

  it.each([
    { name: 'a clean screen', mark: () => undefined, question: undefined },
    { name: 'unsaved changes', mark: () => router.setDirty(true), question: UNSAVED },
    {
      name: 'unsaved changes with a question of their own',
      mark: () => router.setDirty(true, 'Drop the photo?'),
      question: 'Drop the photo?',
    },
    {
      name: 'work that goes on on the next screen',
      mark: () => router.setDirtyRegExp(/^share\/(compose|contacts)/, 'Drop the e-mail?'),
      question: undefined,
    },
    {
      name: 'work that ends with the next screen',
      mark: () => router.setDirtyRegExp(/^gifts/),
      question: UNSAVED,
    },
    {
      name: 'both, where the longer work asks',
      mark: () => {
        router.setDirty(true, 'Drop the photo?')
        router.setDirtyRegExp(/^gifts/, 'Drop the e-mail?')
      },
      question: 'Drop the e-mail?',
    },
  ])('$name asks: $question', async ({ mark, question }) => {
    mark()
    asked.mockReturnValue(false)
    moves[by]('share/contacts')
    await hashFollowed()
    if (question === undefined) {
      expect(asked).not.toHaveBeenCalled()
      expect(shown).toHaveBeenCalledExactlyOnceWith(['share', 'contacts'])
      return
    }
    expect(asked).toHaveBeenCalledExactlyOnceWith(question + PROCEED)
    expect(shown).not.toHaveBeenCalled()
    expect([location.hash, router.hash]).toEqual(['#edit/names', 'edit/names'])

    asked.mockReturnValue(true)
    moves[by]('share/contacts')
    await hashFollowed()
    expect(shown).toHaveBeenCalledOnce()
    moves[by]('edit/photos')
    await hashFollowed()
    expect(asked).toHaveBeenCalledTimes(2)
  })
})

it('stays on the screen if the couple declines to leave, and goes back if it agrees', async () => {
  router.gotoHash('edit/photos')
  await hashFollowed()
  router.setDirty(true)
  asked.mockReturnValueOnce(false)
  history.back()
  await hashFollowed()
  expect([location.hash, router.hash]).toEqual(['#edit/photos', 'edit/photos'])
  history.back()
  await hashFollowed()
  expect(router.hash).toBe('edit/names')
})

it.each([
  [
    'a list, past the steps beneath it',
    ['edit/photos', 'edit/photos/add', 'edit/photos/edit/5'],
    'edit/photos',
    'edit/names',
  ],
  [
    'a list that was opened from elsewhere',
    ['edit/photos', 'edit/dateloc', 'edit/photos/edit/5'],
    'edit/photos',
    'edit/dateloc',
  ],
  [
    'the design, from a form with steps of its own that was opened there',
    ['design', 'edit/hotels', 'edit/hotels/add', 'edit/hotels'],
    'design',
    'edit/names',
  ],
])('leads back from %s', async (_, steps, list, before) => {
  for (const hash of steps) {
    router.gotoHash(hash)
    await hashFollowed()
  }
  router.replaceHash(list)
  await hashFollowed()
  expect([router.hash, location.hash, shown.mock.lastCall]).toEqual([list, `#${list}`, [list.split('/')]])
  history.back()
  await hashFollowed()
  expect(router.hash).toBe(before)
})

it('asks once after a failed save, however often Back was pressed, and returns to the form', async () => {
  asked.mockReturnValue(false)
  for (const hash of ['edit/photos', 'edit/greeting']) {
    router.gotoHash(hash)
    await hashFollowed()
  }
  router.setDirty(true)
  let fail = () => {}
  const save = whileRunning(() => new Promise<void>((resolve) => (fail = resolve)))
  for (let presses = 0; presses < 2; presses++) {
    history.back()
    await hashFollowed()
    // The couple goes on typing.
    router.setDirty(true)
  }
  fail()
  await save
  await vi.waitFor(() => expect(location.hash).toBe('#edit/greeting'))
  expect([asked.mock.calls.length, router.hash]).toEqual([1, 'edit/greeting'])
})

it.each(['link', 'code'] as const)(
  'opens what was chosen by %s during a save, not what the form opens after it',
  async (by) => {
    router.gotoHash('edit/partners/add')
    await hashFollowed()
    router.setDirty(true)
    const save = whileRunning(async () => {
      moves[by]('edit/photos')
      await hashFollowed()
    })
    await save
    router.setDirty(false)
    router.replaceHash('edit/names')
    await vi.waitFor(() => expect(router.hash).toBe('edit/photos'))
    await hashFollowed()
    expect(location.hash).toBe('#edit/photos')
  },
)

it('keeps a mark that the new screen sets while it is shown', async () => {
  shown.mockImplementationOnce(() => router.setDirty(true))
  router.gotoHash('edit/photos')
  await hashFollowed()
  router.gotoHash('edit/names')
  await hashFollowed()
  expect(asked).toHaveBeenCalledOnce()
})

it('counts a view for every accepted hash, and none for the current one', async () => {
  const views = () =>
    pageGlobal<unknown[][]>('_hsq')?.filter(([command]) => command === 'trackPageView').length
  const before = views() ?? 0
  expect(router.gotoHash('#edit/names')).toBe(true)
  await hashFollowed()
  expect(views()).toBe(before)
  router.gotoHash('edit/photos')
  await hashFollowed()
  expect(views()).toBe(before + 1)
  expect(pageGlobal<unknown[][]>('_hsq')).toContainEqual(['setPath', expect.stringMatching(/#edit\/photos$/)])
})
