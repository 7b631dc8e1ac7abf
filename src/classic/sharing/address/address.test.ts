import userEvent from '@testing-library/user-event'
import { render, screen, waitFor, within } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import * as pages from '@/shell/pages'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import PublishComponent from './PublishComponent.vue'
import SharePrivacy from './SharePrivacy.vue'
import ShareRoadblock from './ShareRoadblock.vue'

const field = () => screen.getByRole<HTMLInputElement>('textbox')
const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name })

function openPublishing(...page: Parameters<typeof openClassicPage>) {
  const opened = openClassicPage(...page)
  const updateCallback = vi.fn()
  render(PublishComponent, { props: { updateCallback } })
  return { ...opened, updateCallback }
}

async function type(address: string) {
  await userEvent.clear(field())
  await userEvent.type(field(), address)
}

describe('the address of the page', () => {
  it('is suggested, and a late suggestion leaves what was typed alone', async () => {
    let suggest: (suggested: Response) => void = () => undefined
    openPublishing('settled', {
      userData: { publishPath: '' },
      answer: ({ url }) =>
        url.includes('gethashtag') ? new Promise((resolve) => (suggest = resolve)) : undefined,
    })
    await userEvent.type(field(), 'porto')
    suggest(new Response('ana-and-ben'))
    await userEvent.click(button('Refresh'))
    suggest(new Response('ana-and-ben'))
    await waitFor(() => expect(field().value).toBe('ana-and-ben'))
  })

  it('is unsaved work only once it was typed', async () => {
    const setDirty = vi.spyOn(router, 'setDirty')
    openPublishing('settled', { userData: { publishPath: '' } })
    await waitFor(() => expect(field().value).not.toBe(''))
    expect(setDirty).not.toHaveBeenCalled()
    await userEvent.type(field(), 's')
    expect(setDirty.mock.lastCall?.[0]).toBe(true)
  })

  it.each([
    ['four', true],
    ['-minus', true],
    [' fives ', false],
    ['x'.repeat(31), false],
    ['x'.repeat(32), true],
  ])('"%s" cannot be saved: %s', async (address, isRefused) => {
    openPublishing()
    await type(address)
    expect(button('Save').disabled).toBe(isRefused)
  })

  it.each([
    ['', 'our-wedding', false],
    ['anaandben', 'our-wedding', true],
    ['anaandben', 'anaandben', false],
  ])('"%s" is replaced by "%s" after a warning: %s', async (publishPath, address, isWarned) => {
    openPublishing('settled', { userData: { publishPath } })
    await type(address)
    await userEvent.click(button('Save'))
    await screen.findByRole('dialog')
    expect(screen.queryAllByText(/stop working|no longer work/)).toHaveLength(isWarned ? 2 : 0)
  })

  it('of another couple is refused while it is typed', async () => {
    openPublishing('settled', {
      answer: async (request) =>
        request.url.includes('available')
          ? Response.json({ data: { passed: !(await request.clone().text()).includes('"taken-one"') } })
          : undefined,
    })
    await type('taken-one')
    await screen.findByText('Another couple already has this address.')
    expect(button('Save').disabled).toBe(true)
    await userEvent.type(field(), 's')
    expect(button('Save').disabled).toBe(false)
  })

  it('that turns out to be taken while the question is open shows this in the dialog', async () => {
    let refuse: (reply: Response) => void = () => undefined
    const { sent } = openPublishing('settled', {
      answer: ({ url }) =>
        url.includes('available') ? new Promise((resolve) => (refuse = resolve)) : undefined,
    })
    await type('taken-one')
    await userEvent.click(button('Save'))
    refuse(Response.json({ data: { passed: false } }))
    expect((await screen.findByRole('alert')).textContent).toMatch(/already has this address/)
    await userEvent.click(screen.getAllByRole('button', { name: 'Save' }).at(-1)!)
    expect(sent('publish/publish')).toHaveLength(0)
  })

  it('that the partner has published meanwhile is replaced only after a warning', async () => {
    const { service, updateCallback } = openPublishing('settled', { userData: { publishPath: '' } })
    await waitFor(() => expect(field().value).not.toBe(''))
    service.couple.user.path = 'ana-in-porto'
    await type('our-wedding')
    await userEvent.click(button('Save'))
    const save = screen.getAllByRole('button', { name: 'Save' }).at(-1)!
    await userEvent.click(save)
    await screen.findByText(/published as “ana-in-porto”/)
    within(screen.getByRole('dialog')).getByText(/they will no longer work/)
    expect(service.couple.user.path).toBe('ana-in-porto')
    await userEvent.click(save)
    await waitFor(() => expect(updateCallback).toHaveBeenCalledOnce())
    expect(service.couple.user.path).toBe('our-wedding')
  })

  it.each([['answered'], ['empty'], ['lost']])(
    'is saved once, after a question, the response %s',
    async (response) => {
      const { service, sent, updateCallback } = openPublishing('settled', {
        answer({ url }) {
          if (response === 'answered' || !url.endsWith('publish/publish')) return undefined
          service.couple.user.path = 'ana-in-porto'
          return response === 'lost' ? new Response(null, { status: 504 }) : Response.json({ data: [] })
        },
      })
      await type('ana-in-porto')
      await userEvent.click(button('Save'))
      expect(sent('publish/publish')).toHaveLength(0)
      const save = screen.getAllByRole('button', { name: 'Save' }).at(-1)!
      await userEvent.dblClick(save)
      await waitFor(() => expect(updateCallback).toHaveBeenCalledOnce())
      expect(sent('publish/publish')).toHaveLength(1)
      expect([App.userData.publishPath, service.couple.user.path]).toEqual(['ana-in-porto', 'ana-in-porto'])
      await waitFor(() => expect(App.userData.html_code).toContain('ana-in-porto'))
    },
  )

  /** The couple's record has the new URL at once, or only after "/users/published", or a moment after that. */
  it.each([
    ['at once', 'answered', [500], true],
    ['at once', 'answered', [404], true],
    ['later', 'answered', [], true],
    ['later', 'lost', [], true],
    ['later', 'answered', [500], false],
    ['a moment later', 'answered', [], true],
  ])(
    'that is in the record %s is saved, the response %s, "published" failing with %j: %s',
    async (when, response, failures, isSaved) => {
      let published = ''
      const { service, updateCallback } = openPublishing('settled', {
        answer({ url }) {
          if (url.endsWith('publish/publish')) {
            published = 'ana-in-porto'
            if (when === 'at once') service.couple.user.path = published
            return response === 'lost' ? new Response(null, { status: 502 }) : Response.json({ data: {} })
          }
          if (!url.endsWith('/users/published')) return undefined
          const status = failures.shift()
          if (status) return new Response('', { status })
          const store = () => (service.couple.user.path = published)
          if (when === 'a moment later') setTimeout(store, 200)
          else store()
          return undefined
        },
      })
      let pathWhenLeaving = ''
      updateCallback.mockImplementation(() => (pathWhenLeaving = App.userData.publishPath))
      await type('ana-in-porto')
      await userEvent.type(field(), '{Enter}')
      if (!isSaved) {
        await screen.findByRole('alert')
        expect(updateCallback).not.toHaveBeenCalled()
        await userEvent.type(field(), '{Enter}')
      }
      await waitFor(() => expect(updateCallback).toHaveBeenCalledOnce())
      expect(pathWhenLeaving).toBe('ana-in-porto')
      await waitFor(() => expect(App.userData.html_code).toContain('ana-in-porto'))
    },
  )
})

it.each([
  ['edit/payments/stripe', 'edit/payments/stripe'],
  ['../logout', undefined],
  ['', undefined],
])('after the address is saved, the screen that needed it opens: "%s"', async (argument, screenOpened) => {
  openClassicPage()
  const replacePage = vi.spyOn(pages, 'replacePage').mockReturnValue()
  const gotoHash = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  router.argument = argument
  render(ShareRoadblock)
  await type('our-wedding')
  await userEvent.type(field(), '{Enter}')
  await waitFor(() => expect([replacePage, gotoHash].some(({ mock }) => mock.calls.length)).toBe(true))
  expect(replacePage.mock.lastCall?.[1]?.screen).toBe(screenOpened)
})

it.each([
  ['success', 200, true, 'Changes saved'],
  ['Success', 200, false, 'Success'],
  ['', 500, false, 'Sorry, that did not work. Please try again.'],
])(
  'a reply "%s" to hiding the page leaves the switch on what holds',
  async (reply, status, isHidden, text) => {
    openClassicPage('settled', {
      answer: ({ url }) => (url.endsWith('/hide') ? new Response(reply, { status }) : undefined),
    })
    render(SharePrivacy)
    await userEvent.click(screen.getByRole('switch'))
    await screen.findByText(text)
    expect(screen.getByRole<HTMLInputElement>('switch').checked).toBe(isHidden)
    expect(Boolean(App.userData.regPrivacy)).toBe(isHidden)
  },
)
