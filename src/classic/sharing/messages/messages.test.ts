import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { giftsById } from '@service/records/classic/classicGifts'
import { openClassicPage } from '@tests/support/classicPage'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { drafts } from '../../shell/sharing/drafts'
import MessageCompose from './MessageCompose.vue'
import MessageComposeHoneymoon from './MessageComposeHoneymoon.vue'
import MessageComposeThanks from './MessageComposeThanks.vue'
import MessagePreview from './MessagePreview.vue'
import NotesItem from './NotesItem.vue'

const send = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Send' })
const chips = () => screen.queryAllByRole('button', { name: /^Remove / }).length

let goto: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  drafts.message = null
  router.setDirty(false)
  goto = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void router.gotoHash(hash))
})

/**
 * A page whose e-mails are sent, but whose responses get lost while `isLost` is true. Requests wait for `arrives`.
 */
function openMessages(userData?: Partial<ClassicUserData>) {
  const net = { isLost: false, isDown: false, isRefused: false, arrives: Promise.resolve() }
  const page = openClassicPage('settled', {
    userData,
    async answer(request) {
      if (net.isDown) return new Response(null, { status: 504 })
      if (request.url.endsWith('send-to-giver')) await net.arrives
      if (net.isRefused && request.url.endsWith('send-to-giver')) return new Response(null, { status: 503 })
      if (!net.isLost || !request.url.endsWith('send-to-giver')) return undefined
      await page.service.fetch(request.clone())
      return new Response(null, { status: 504 })
    },
  })
  return { ...page, net }
}

describe('an e-mail to contacts', () => {
  beforeEach(() => void Object.assign(router, { recognizedPath: 'share/compose', argument: '' }))

  it.each([
    [25, false],
    [26, true],
  ])('to %i recipients is refused: %s', async (count, isRefused) => {
    openMessages()
    const emailRecipientList = Array.from({ length: count }, (_, index) => `guest${index}@example.com`)
    drafts.message = { emailRecipientList, forHash: 'share/compose' }
    render(MessageCompose)
    expect(chips()).toBe(count)
    expect(send().disabled).toBe(isRefused)
  })

  it('adds a whole group at once, without duplicate addresses', async () => {
    openMessages()
    render(MessageCompose)
    expect(send().disabled).toBe(true)
    await userEvent.type(screen.getByRole('combobox'), 'follow')
    await userEvent.click(await screen.findByRole('option', { name: /Followers/ }))
    expect(chips()).toBe(3)
    await userEvent.type(screen.getByRole('combobox'), 'weber{ArrowDown}{ArrowDown}{Enter}')
    expect(chips()).toBe(3)
    expect(send().disabled).toBe(false)
  })
})

describe('a thank-you note', () => {
  const gift = () => App.userData.gifts.list[0]!
  function open(isVerified = true) {
    const page = openMessages({ personal_user_confirmed: Number(isVerified) })
    Object.assign(router, { recognizedPath: 'gifts/notes/email', argument: gift().id })
    return page
  }

  it('asks for a verified address first', () => {
    open(false)
    render(MessageComposeThanks)
    screen.getByRole('button', { name: 'Resend verification e-mail' })
    expect(screen.queryByRole('button', { name: 'Send' })).toBeNull()
  })

  it.each([
    ['WEDDING', 'Greetings from our honeymoon in Europe'],
    ['ANNIVERSARY', 'Greetings from our anniversary trip in Europe'],
  ])('greets from the journey of the occasion: %s', (life_event, subject) => {
    openMessages({ activeSite: { life_event, registry_type: null, data: '' } })
    render(MessageComposeHoneymoon)
    expect(screen.getByLabelText<HTMLInputElement>('Subject').value).toBe(subject)
  })

  it('is unchanged after the preview', async () => {
    open()
    const first = render(MessageComposeThanks)
    await userEvent.type(screen.getByLabelText('Message'), ' <3')
    await userEvent.click(screen.getByRole('button', { name: 'Preview' }))
    expect(goto).toHaveBeenLastCalledWith('gifts/notes/compose/preview')
    first.unmount()
    const preview = render(MessagePreview)
    screen.getByText(/part of this. <3$/)
    preview.unmount()
    render(MessageComposeThanks)
    expect(screen.getByLabelText<HTMLTextAreaElement>('Message').value).toMatch(/<3$/)
    expect(drafts.message).toBeNull()
  })

  it('comes back after the phone has ended the app, unless it may have been sent', async () => {
    const { net } = open()
    const message = () => screen.getByLabelText<HTMLTextAreaElement>('Message')
    function show(state: DocumentVisibilityState) {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    function restart(ended: ReturnType<typeof render>) {
      show('hidden')
      ended.unmount()
      show('visible')
      return render(MessageComposeThanks)
    }
    const first = render(MessageComposeThanks)
    await userEvent.type(message(), ' <3')
    const second = restart(first)
    expect(message().value).toMatch(/<3$/)
    net.isLost = net.isDown = true
    await userEvent.click(send())
    await screen.findByText(/not sure whether/)
    await userEvent.click(screen.getByRole('button', { name: 'Close' }))
    restart(second)
    expect(message().value).not.toMatch(/<3$/)
  })

  it('is sent once, although its response got lost and the couple pressed again', async () => {
    const { service, net } = open()
    const before = service.couple.guests.messages.length
    render(MessageComposeThanks)
    net.isLost = net.isDown = true
    await userEvent.click(send())
    await screen.findByText(/not sure whether/)
    net.isDown = false
    await userEvent.dblClick(send())
    await waitFor(() => expect(goto).toHaveBeenCalledWith(`gifts/notes/${gift().id}`))
    expect(service.couple.guests.messages).toHaveLength(before + 1)
    expect(gift().notes).toMatchObject([{ type: 1 }])
  })

  it('does not count as sent because the partner has thanked another guest', async () => {
    const { service, net } = open()
    const { messages } = service.couple.guests
    App.userData.sentMessages = [...App.userData.sentMessages!]
    messages.unshift({ ...messages[0]!, id: 900, subject: 'Thank you!', recipients: ['rosa@example.com'] })
    net.isRefused = true
    render(MessageComposeThanks)
    await userEvent.type(screen.getByLabelText('Message'), ' See you soon!')
    await userEvent.click(send())
    await screen.findByText(/there was an error/)
    expect(goto).not.toHaveBeenCalled()
  })

  it('is sent a second time only if the couple wants that after the partner’s note', async () => {
    const { service } = open()
    const { messages } = service.couple.guests
    const mails = () => service.couple.guests.messages.length
    const given = service.couple.gifts.purchased.find(({ id }) => String(id) === gift().id)!
    given.parcel.notes = [{ messageid: messages[0]!.id, type: 1 }]
    const before = mails()
    render(MessageComposeThanks)
    await userEvent.click(send())
    await screen.findByText(/A note like this has been sent/)
    expect(mails()).toBe(before)
    await userEvent.click(send())
    await waitFor(() => expect(goto).toHaveBeenCalledWith(`gifts/notes/${gift().id}`))
    expect(mails()).toBe(before + 1)
  })
})

describe('a note sent from the preview', () => {
  async function openPreview() {
    const page = openMessages()
    const gift = App.userData.gifts.list[0]!
    Object.assign(router, { recognizedPath: 'gifts/notes/email', argument: gift.id })
    const composer = render(MessageComposeThanks)
    await userEvent.type(screen.getByLabelText('Subject'), ' ')
    await userEvent.click(screen.getByRole('button', { name: 'Preview' }))
    composer.unmount()
    const before = page.service.couple.guests.messages.length
    const mails = () => page.service.couple.guests.messages.length - before
    return { ...page, mails, hub: `gifts/notes/${gift.id}`, preview: render(MessagePreview) }
  }

  it('is sent once if its response arrives after the couple has returned to the composer', async () => {
    const { net, mails, hub, preview } = await openPreview()
    let arrive = () => {}
    net.arrives = new Promise((resolve) => (arrive = resolve))
    await userEvent.click(send())
    preview.unmount()
    render(MessageComposeThanks)
    expect(send().disabled).toBe(true)
    arrive()
    await waitFor(() => expect(goto).toHaveBeenLastCalledWith(hub))
    expect(mails()).toBe(1)
  })

  it('is sent once if its outcome is unknown and the couple tries again', async () => {
    const { net, mails, hub, preview } = await openPreview()
    net.isLost = net.isDown = true
    await userEvent.click(send())
    await screen.findByText(/not sure whether/)
    net.isDown = net.isLost = false
    preview.unmount()
    render(MessageComposeThanks)
    await userEvent.click(send())
    await waitFor(() => expect(goto).toHaveBeenLastCalledWith(hub))
    expect(mails()).toBe(1)
  })
})

describe('the notes of a gift', () => {
  it('stand newest first, and one whose update has gone is closed', async () => {
    const { service } = openMessages({ updates: null })
    const [gift] = App.userData.gifts.list
    const known = App.userData.sentMessages![0]!.id
    gift!.notes = [
      { messageid: known, type: 1 },
      { messageid: 999, type: 3 },
      { messageid: 73, type: 3 },
    ]
    giftsById(service.couple, gift!.id)[0]!.parcel.notes = gift!.notes
    router.argument = gift!.id
    render(NotesItem)
    await screen.findByText('notes sent')
    const rows = () => screen.getAllByRole<HTMLButtonElement>('listitem').map((row) => row.textContent)
    await waitFor(() =>
      expect(rows()).toEqual([
        expect.stringContaining('5 days ago'),
        expect.stringContaining('Deleted'),
        expect.stringContaining('Thank-you e-mail'),
      ]),
    )
  })

  it('show the e-mail that the partner has sent meanwhile, not a deleted one', async () => {
    const { service } = openMessages()
    const { id, email } = App.userData.gifts.list[0]!
    router.argument = id
    render(NotesItem)
    const body = new URLSearchParams({
      bridge_send_email_themessage: 'Thank you!',
      emailSubject: 'Thanks',
      emailRecipientList: email,
      strGiftIds: id,
      giftMessageType: '1',
    })
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    await service.fetch(
      new Request('http://localhost/users/emails/send-to-giver', { method: 'POST', headers, body }),
    )
    await userEvent.click(screen.getByRole('switch'))
    const note = await screen.findByRole('listitem')
    await waitFor(() => expect(note.textContent).not.toContain('Deleted'))
  })

  it('keep the "thanked" switch at the value on the server', async () => {
    const { net } = openMessages()
    router.argument = App.userData.gifts.list[0]!.id
    render(NotesItem)
    const thanked = () => screen.getByRole<HTMLInputElement>('switch')
    net.isDown = true
    await userEvent.click(thanked())
    await screen.findByText(/could not confirm/)
    await waitFor(() => expect(thanked().checked).toBe(false))
    net.isDown = false
    const storeEarlierReply = numberRequest('gifts')
    const giftsBefore = App.userData.gifts
    await userEvent.click(thanked())
    await waitFor(() => expect(App.userData.gifts.list[0]!.thanked).toBe(1))
    expect(storeEarlierReply(giftsBefore)).toBe(false)
  })
})
