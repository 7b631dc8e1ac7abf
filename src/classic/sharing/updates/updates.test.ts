import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import * as dialogs from '@/platform/dialogs'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { flash } from '../../shell/navigation/wayBack'
import { drafts } from '../../shell/sharing/drafts'
import ShareEditUpdate from './ShareEditUpdate.vue'
import ShareNewUpdate from './ShareNewUpdate.vue'
import ShareUpdates from './ShareUpdates.vue'

const post = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Post update' })
const threadsOf = ({ couple }: ReturnType<typeof openClassicPage>['service']) =>
  couple.websiteExtras.bridge_thread

let goto: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  drafts.update = null
  goto = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void router.gotoHash(hash))
  vi.spyOn(dialogs, 'isConfirmed').mockResolvedValue(true)
})

describe('a new update', () => {
  it.each([
    ['answered', () => undefined],
    ['lost', () => new Response(null, { status: 504 })],
  ])('is sent once, with its gift, when the response is %s', async (_, replace) => {
    const { service } = openClassicPage('settled', {
      async answer(request) {
        const lost = request.url.endsWith('/new') && replace()
        if (lost) await service.fetch(request.clone())
        return lost || undefined
      },
    })
    const [gift] = App.userData.gifts.list
    drafts.update = { giftId: gift!.id }
    render(ShareNewUpdate)
    expect(post().disabled).toBe(true)
    await userEvent.type(screen.getByRole('textbox'), 'We <3 you')
    await userEvent.dblClick(post())
    await waitFor(() => expect(goto).toHaveBeenCalledWith('share/updates'))
    expect(threadsOf(service).filter(({ message }) => message === 'We <3 you')).toHaveLength(1)
    expect(App.userData.updates?.[0]?.message).toBe('We <3 you')
    expect(App.userData.gifts.list[0]?.notes?.at(-1)).toMatchObject({ type: 3 })
    expect(drafts.update).toBeNull()
  })

  it('says who gets it, even if the couple’s record does not contain the address book', async () => {
    openClassicPage('settled', { userData: { contacts: null } })
    render(ShareNewUpdate)
    expect(screen.queryByText(/Nobody follows you yet/)).toBeNull()
    await screen.findByRole('link', { name: /^3\sfollowers$/ })
  })

  it('keeps its picture and text on the way to the chooser, and nothing of an untouched one', async () => {
    openClassicPage()
    drafts.update = { pictureUrl: '/boat.jpg', pictureId: 'boat' }
    const guard = vi.spyOn(router, 'setDirtyRegExp')
    router.hash = 'share/updates/new/update_picture'
    const { unmount } = render(ShareNewUpdate)
    expect(guard).toHaveBeenLastCalledWith(expect.any(RegExp), expect.any(String), expect.any(Function))
    await userEvent.type(screen.getByRole('textbox'), 'x')
    unmount()
    expect(drafts.update).toMatchObject({ pictureId: 'boat', updateMessage: 'x' })

    drafts.update = { giftId: '7' }
    flash.backURL = 'gifts/notes/7'
    router.hash = 'share/updates'
    render(ShareNewUpdate).unmount()
    expect([drafts.update, flash.backURL]).toEqual([null, undefined])
  })
})

describe('posted updates', () => {
  it('load again after a failure, and a long text is cut', async () => {
    let isDown = true
    const { service } = openClassicPage('settled', {
      userData: { updates: null },
      answer: () => (isDown ? new Response(null, { status: 500 }) : undefined),
    })
    threadsOf(service)[0]!.message = 'x'.repeat(61)
    threadsOf(service)[1]!.message = 'y'.repeat(60)
    render(ShareUpdates)
    const reload = await screen.findByRole('button', { name: 'Reload' })
    isDown = false
    await userEvent.click(reload)
    await screen.findByText(`${'x'.repeat(60)}...`)
    screen.getByText('y'.repeat(60))
  })

  it.each([
    ['the list', ShareUpdates, /4\s+Comments/i],
    ['an update', ShareEditUpdate, 'Good morning!'],
  ])('show the comments of the night when %s is taken up again in the morning', async (_, Screen, newer) => {
    vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    const { service } = openClassicPage()
    router.argument = '73'
    render(Screen)
    await waitFor(() => expect(App.userData.updates).toBeTruthy())
    const [update] = threadsOf(service)
    update!.comments.push({ ...update!.comments[0]!, threadId: 899, message: 'Good morning!' })
    vi.setSystemTime(Date.now() + 8 * 3_600_000)
    document.dispatchEvent(new Event('visibilitychange'))
    await screen.findByText(newer)
  })

  it('lose a hidden comment, and keep one whose hiding failed', async () => {
    let status = 500
    const { service } = openClassicPage('settled', {
      answer: ({ url }) => (url.endsWith('/hide') && status ? new Response(null, { status }) : undefined),
    })
    const alert = vi.spyOn(dialogs, 'showAlert').mockResolvedValue(undefined as never)
    router.argument = '73'
    render(ShareEditUpdate)
    const hideFirst = async () =>
      userEvent.click((await screen.findAllByRole('button', { name: 'Delete' }))[0]!)
    await hideFirst()
    await waitFor(() => expect(alert).toHaveBeenCalled())
    screen.getByText(/blankets with sleeves/)
    status = 0
    await hideFirst()
    await waitFor(() => expect(screen.queryByText(/blankets with sleeves/)).toBeNull())
    expect(threadsOf(service)[0]?.comments[0]?.visible).toBe(false)
  })
})
