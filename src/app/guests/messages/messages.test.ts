import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { openGuestList, press, refusing } from '@tests/support/areas/guestList'
import { untilQuiet } from '@tests/support/localService'
import { openRegistryApp } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'
import { WV } from '@/shell/session/wv'
import { useRsvpMessagesStore } from '../../store/rsvp_messages'
import { emailTemplate, reminderTemplate, textTemplates } from './templates'

const HISTORY = '/guest/message-guests'
const COMPOSER = `${HISTORY}/new-email`

const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)
const button = (name: string) => screen.findByRole<HTMLButtonElement>('button', { name })
const chips = () =>
  screen.queryAllByLabelText(/^Remove /).map((x) => x.parentElement?.firstChild?.textContent)

async function open(path: string, ...setting: Parameters<typeof signIn>) {
  const { service, requests, connection } = signIn(...setting)
  WV.main_url = 'https://wv.test'
  WV.registrant_names = ['Ana', 'Ben']
  const { router } = await openRegistryApp(path)
  return {
    router,
    connection,
    couple: service.couple,
    sent: (end: string) => requests.filter(({ path }) => path.endsWith(end)),
    arrivesAt: (path: string) => vi.waitFor(() => expect(router.currentRoute.value.path).toBe(path)),
  }
}

async function write(text: string) {
  await userEvent.click(await field('To*'))
  await userEvent.paste(text)
}

describe('the composer', () => {
  it('explains why the preview could not be shown, and keeps the text', async () => {
    const alert = vi.fn()
    vi.stubGlobal('alert', alert)
    const { arrivesAt } = await open(COMPOSER, ({ url }) =>
      url.endsWith('_preview') ? new Response(null, { status: 504 }) : undefined,
    )
    await userEvent.type(await field('Message*'), 'See you')
    await press('Preview Message')
    await vi.waitFor(
      () => expect(alert).toHaveBeenCalledWith(expect.stringContaining('not be shown')),
      10_000,
    )
    await arrivesAt(COMPOSER)
    expect((await field('Message*')).value).toContain('See you')
  })

  it('writes to exactly the guests of the list, once, and remembers the way back through the preview', async () => {
    const parties = [
      [
        { name: 'Ann Lee', email: 'lee@b.co' },
        { name: 'Bo Lee', email: 'lee@b.co' },
      ],
    ]
    const { guests, arrivesAt, sent } = await openGuestList('', { parties })
    useRsvpMessagesStore().previewData = {
      subject: 'Old',
      body: 'Old',
      can_send: true,
      recipients: ['o@b.co'],
    }
    await userEvent.click(await field('Select all'))
    await press('Bulk Actions')
    await press('Send Message')
    await userEvent.type(await field('Subject'), '!')
    expect(chips()).toEqual(['lee@b.co'])

    await press('Preview Message')
    const frame = await screen.findByTitle('Preview E-mail')
    expect(frame.getAttribute('sandbox')).toBe('allow-same-origin allow-popups')
    expect(sent('rsvp_message_preview')[0]).not.toHaveProperty('image_id')
    await press('Back')
    await userEvent.type(await field('To*'), 'cy@B.co')
    await userEvent.dblClick(await button('Send'))
    await screen.findByText('Message Sent')
    expect(sent('rsvp_message_send')).toHaveLength(1)
    expect(guests.messages[0]).toMatchObject({
      subject: 'Our wedding web page at wishvale.example!',
      recipients: ['lee@b.co', 'cy@b.co'],
    })
    await press('Back')
    await arrivesAt('/guest/guest-list')
  })

  it.each([
    ['Jo <jo@b.co>', 'Please remove invalid emails'],
    [
      Array.from({ length: 201 }, (_, n) => `g${n}@b.co`).join('\n'),
      'Please reduce e-mail recipients to 200',
    ],
  ])('does not send to invalid recipients (%#)', async (text, line) => {
    await open(COMPOSER)
    await write(text)
    await screen.findByText(line)
    expect(screen.getByText('Send').closest('button')?.disabled).toBe(true)
    await userEvent.click(screen.getAllByLabelText(/^Remove /)[0]!)
    await screen.findByText('Up to 200 e-mails at a time')
  })

  it('sends what the partner has just sent, too, only if Send is pressed again', async () => {
    const { couple, sent } = await open(COMPOSER)
    const [earlier] = couple.guests.messages
    await write('a@b.co,')
    await vi.waitFor(() => expect(useRsvpMessagesStore().hasMessages).toBe(true))
    const { value: subject } = await field('Subject')
    couple.guests.messages.unshift({ ...earlier!, id: 900, subject, sent_text: 'Sent to 12 guests' })
    await press('Send')
    await screen.findByText(/went out in the meantime: “Sent to 12 guests”/)
    expect(sent('rsvp_message_send')).toHaveLength(0)
    await press('Send')
    await screen.findByText('Message Sent')
    expect(sent('rsvp_message_send')).toHaveLength(1)
  })

  it('keeps an e-mail as it is while nobody knows whether it went out', async () => {
    const { sent } = await open(COMPOSER, refusing('rsvp_message_send', 504))
    await write('a@b.co,')
    await press('Send')
    await screen.findByText(/could not confirm/)
    expect((await field('Subject')).closest('fieldset')?.disabled).toBe(true)
    await press('Send')
    await vi.waitFor(() => expect(sent('rsvp_message_send')).toHaveLength(2))
    expect(new Set(sent('rsvp_message_send').map(({ body }) => body)).size).toBe(1)
  })

  it('continues by itself once the history shows that the e-mail was sent', async () => {
    const { connection, couple, sent, arrivesAt } = await open(COMPOSER)
    await write('a@b.co,')
    const before = couple.guests.messages.length
    Object.assign(connection, { losesChanges: true, losesLoads: true })
    await press('Send')
    await screen.findByText(/could not confirm .* nobody will get it twice/)
    Object.assign(connection, { losesChanges: false, losesLoads: false })
    window.dispatchEvent(new Event('online'))
    await arrivesAt(HISTORY)
    expect([couple.guests.messages.length, sent('rsvp_message_send').length]).toEqual([before + 1, 1])
  })

  it.each([
    [500, /“Hello” was not sent/],
    [504, /could not confirm that your e-mail “Hello” went out/],
  ])(
    'shows on another screen that the response had the status %d, and keeps the e-mail',
    async (status, words) => {
      vi.stubGlobal('confirm', () => true)
      let release = () => {}
      const held = new Promise<void>((resolve) => (release = resolve))
      const { router } = await open(COMPOSER, ({ url }) =>
        url.endsWith('_send') ? held.then(() => new Response('', { status })) : undefined,
      )
      await write('a@b.co,')
      await userEvent.clear(await field('Subject'))
      await userEvent.type(await field('Subject'), 'Hello')
      await press('Send')
      await router.push('/test')
      release()
      expect((await screen.findByRole('alert')).textContent).toMatch(words)
      await userEvent.click(screen.getByText('Open Draft'))
      expect((await field('Subject')).value).toBe('Hello')
      expect([chips(), screen.queryByRole('alert')]).toEqual([['a@b.co'], null])
    },
  )

  it('finds the e-mail again after the identity check', async () => {
    const { router } = await open(COMPOSER, undefined, 'halfway')
    await write('a@b.co,')
    await press('Send')
    await vi.waitFor(() => expect(router.currentRoute.value.params.next).toBe(COMPOSER.slice(1)))
    await router.push(COMPOSER)
    await vi.waitFor(() => expect(chips()).toEqual(['a@b.co']))
  })

  it('starts with the text of the reminder and its links, and asks before leaving only after a change', async () => {
    const confirm = vi.fn(() => false)
    vi.stubGlobal('confirm', confirm)
    const { router, arrivesAt } = await open(`${HISTORY}/new-rsvp`)
    const { value } = await field('Message*')
    expect(value).toMatch(
      /RSVP here: https:\/\/wv\.test\/rsvp\/\S+\. We’d[^]+wv\.test\/anaandben[^]+Ana and Ben$/,
    )
    await press('Back')
    await arrivesAt(HISTORY)
    await router.push(COMPOSER)
    await write('a@b.co,')
    await press('Back')
    await vi.waitFor(() => expect(confirm).toHaveBeenCalledOnce())
    expect(chips()).toEqual(['a@b.co'])
  })

  it('has no reminder for a couple without an RSVP form', async () => {
    await open(`${HISTORY}/new-rsvp`, undefined, 'new')
    await screen.findByText('There was an error loading!')
  })

  it.each(['preview', 'upload-image', 'select-recipients'])(
    'comes back from %s without a draft',
    async (to) => {
      const { arrivesAt } = await open(`${HISTORY}/new-rsvp/${to}`)
      await arrivesAt(`${HISTORY}/new-rsvp`)
    },
  )

  it('accepts a photo of up to 5 MB, and removes it with an abandoned e-mail', async () => {
    const data = { image_id: 7, image_urls: { l: '/seven.jpg' } }
    const { router, sent } = await open(COMPOSER, ({ url }) =>
      url.endsWith('upload_image') ? Response.json({ data }) : undefined,
    )
    const choose = async (size: number) => {
      const file = Object.defineProperty(new File(['x'], 'us.jpg', { type: 'image/jpeg' }), 'size', {
        value: size,
      })
      await userEvent.upload(await field('Photo'), file)
    }
    await press('Add Photo')
    await choose(5_000_001)
    await screen.findByText('Please upload a photo under 5 MB')
    expect(sent('upload_image')).toHaveLength(0)
    await choose(5_000_000)
    expect((await screen.findByAltText('Your photo')).getAttribute('src')).toBe('/seven.jpg')

    vi.stubGlobal('confirm', () => true)
    await router.push(HISTORY)
    await router.push(COMPOSER)
    await screen.findByText('Add Photo')
    expect(useRsvpMessagesStore().uploadedImage).toBeNull()
  })
})

it('keeps an unsent e-mail for its own kind, and asks before Back drops new ticks', async () => {
  const confirm = vi.fn().mockReturnValueOnce(false).mockReturnValue(true)
  vi.stubGlobal('confirm', confirm)
  const { router, arrivesAt } = await open(COMPOSER)
  await userEvent.type(await field('Subject'), ' Hello')
  await press('Select from Guest List')
  await screen.findByText('Select (0)')
  await userEvent.click(await field('Select all'))
  router.back()
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledOnce())
  await press('Back')
  await arrivesAt(COMPOSER)
  expect(chips()).toEqual([])
  await press('Preview Message')
  await screen.findByTitle('Preview E-mail')

  await router.push(`${HISTORY}/new-rsvp`)
  expect((await field('Subject')).value).not.toContain('Hello')
  await router.push(COMPOSER)
  expect((await field('Subject')).value).toContain('Hello')
})

it.each([
  ['My own words', '', 'My own words'],
  ['See you  soon ', '', 'Our wedding web page at'],
  ['See you soon', 'new@guest.co ', 'See you soon'],
])(
  'after the phone has ended the app, shows an unsent text, but none that has gone out: %s, to %s',
  async (text, recipient, shown) => {
    localStorage.setItem(`unsent.${COMPOSER} `, JSON.stringify({ subject: text }))
    const sent = { id: 1, subject: 'See you soon', sent_text: '', email_content: 'Hi' }
    let load: (history: Response) => void = () => undefined
    const history = new Promise<Response>((resolve) => (load = resolve))
    await open(COMPOSER, ({ url }) => (url.endsWith('/rsvp_messages') ? history : undefined))
    await write(recipient)
    load(Response.json({ data: { rsvp_messages: [sent] } }))
    await untilQuiet()
    expect((await field('Subject')).value).toContain(shown)
  },
)

it('keeps the selection of recipients during searches and on other pages', async () => {
  const parties = Array.from({ length: 23 }, (_, n) => [
    { name: `G${n} Lee`, email: n ? `g${n}@b.co` : null },
  ])
  const { router } = await openGuestList('', { parties })
  await router.push(COMPOSER)
  await write('x@y.co G1@b.co g22@b.co ')
  await press('Select from Guest List')
  await screen.findByText('Select (2)')
  await userEvent.click(await field('Select all'))
  await userEvent.click(await field('Select all'))
  await press('G2 Lee')
  await userEvent.dblClick(await field('Next page'))
  await userEvent.type(await field('Search for a person'), 'lee')
  await screen.findByText('21-23 of 23 Recipients')
  await userEvent.clear(await field('Search for a person'))
  await userEvent.type(await field('Search for a person'), 'G15@')
  await press('G15 Lee')
  await press('Select (3)')
  await field('Subject')
  expect(chips()).toEqual(['x@y.co', 'g22@b.co', 'g2@b.co', 'g15@b.co'])
})

describe('the history', () => {
  it('returns to a later page without loading it again', async () => {
    const { sent } = await open(HISTORY)
    await userEvent.click(await field('Next page'))
    await press('Where to stay')
    expect((await screen.findByTitle('View Message')).getAttribute('srcdoc')).toContain('Where to stay')
    await press('Back')
    await screen.findByText('11-13 of 13 Messages')
    expect(sent('/rsvp_messages')).toHaveLength(1)
  })

  it('can be composed from while the sent e-mails cannot be loaded', async () => {
    const { arrivesAt } = await open(HISTORY, refusing('rsvp_messages', 403))
    await screen.findByText('There was an error loading!')
    await press('Compose')
    await press('Registry Link E-Mail Template')
    await arrivesAt(COMPOSER)
  })

  it('offers a couple without e-mails and RSVP form a plain new one', async () => {
    await open(HISTORY, undefined, 'new')
    await screen.findByText('You have not sent any messages')
    await press('Compose')
    await screen.findByText('New E-mail')
    expect(screen.queryByText('New RSVP Reminder E-mail')).toBeNull()
  })
})

it.each([
  [false, /wedding|honeymoon/],
  [true, /anniversary/],
])('the suggested texts fit the occasion (anniversary: %s)', (isAnniversary, occasion) => {
  const texts = [
    ...Object.values(emailTemplate('Ana', 'ana@b.co', isAnniversary)),
    reminderTemplate('Ana', '/rsvp', 'ana', isAnniversary).body,
    textTemplates(isAnniversary).registry.words,
  ]
  for (const text of texts) expect(text).toMatch(occasion)
  if (isAnniversary) expect(texts.join()).not.toMatch(/wedding|honeymoon|big day/)
})

describe('the text templates', () => {
  it('starts on the reminder, replaces edits, and says "Copied" only of what was', async () => {
    const writeText = vi.fn().mockRejectedValueOnce(new Error('Denied'))
    vi.stubGlobal('cordova', {
      plugins: {
        clipboard: {
          copy: (text: string, done: () => void, fail: () => void) =>
            Promise.resolve(writeText(text)).then(done, fail),
        },
      },
    })
    await open('/guest/text-templates')
    expect((await field('Message')).value.indexOf('https://wv.test/rsvp/')).toBe(84)
    await userEvent.type(await field('Message'), ' Hi')
    await userEvent.selectOptions(await field('Select Template*'), 'Registry Reminder')
    await press('Copy Message & Link')
    await press('Copy Message & Link')
    await screen.findByText('Copied')
    expect(writeText.mock.calls.map(([text]) => String(text).slice(91))).toEqual(
      Array(2).fill('https://wv.test/site/anaandben'),
    )
  })

  it('links to the website by its id until it has an address', async () => {
    await open('/guest/text-templates', undefined, 'new')
    expect((await field('Message')).value).toMatch(/ https:\/\/wv\.test\/site\/\d+$/)
    expect(screen.queryByText('RSVP Reminder')).toBeNull()
  })
})
