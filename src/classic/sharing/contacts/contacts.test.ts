import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import * as dialogs from '@/platform/dialogs'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { drafts } from '../../shell/sharing/drafts'
import { contactRows } from '../../shell/sharing/contactBook'
import ContactsAddEdit from './ContactsAddEdit.vue'
import ContactsEdit from './ContactsEdit.vue'
import ImportContactsCSV from './ImportContactsCSV.vue'
import ImportContactsGoogle from './ImportContactsGoogle.vue'
import ShareContacts from './ShareContacts.vue'

const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name })
const shown = () => screen.getAllByRole('checkbox').map((box) => box.getAttribute('aria-label'))

function follow() {
  vi.spyOn(router, 'replaceHash').mockImplementation((hash) => void router.gotoHash(hash))
  return vi.spyOn(router, 'gotoHash').mockReturnValue(true)
}

/** The server carries out the request, but its response gets lost. */
const losing =
  (path: string) =>
  async (request: Request): Promise<Response | undefined> => {
    if (!request.url.includes(path)) return undefined
    await running.service.fetch(request.clone())
    return new Response(null, { status: 504 })
  }
let running: ReturnType<typeof openClassicPage>

describe('the list of contacts', () => {
  it('searches, selects what is seen, deletes it and writes to the rest', async () => {
    const { sent } = openClassicPage()
    const goto = follow()
    vi.spyOn(dialogs, 'isConfirmed').mockResolvedValue(true)
    render(ShareContacts)
    const all = contactRows().length
    await userEvent.type(screen.getByRole('searchbox'), 'GRACE')
    await waitFor(() => expect(shown()).toEqual(['Grace Weber']))
    expect(screen.queryByRole('button', { name: 'None' })).toBeNull()
    await userEvent.click(button('All'))
    await userEvent.click(button('Delete'))
    await waitFor(() => expect(contactRows()).toHaveLength(all - 1))
    expect(sent('delete-selected-contacts')).toHaveLength(1)

    await userEvent.clear(screen.getByRole('searchbox'))
    await waitFor(() => expect(shown()).toHaveLength(all - 1))
    drafts.message = {
      emailRecipientList: [contactRows()[0]![2]],
      emailSubject: 'Hi',
      forHash: 'share/compose',
    }
    await userEvent.click(button('All'))
    await userEvent.click(button('Write an E-mail'))
    expect(drafts.message).toMatchObject({ emailSubject: 'Hi' })
    expect(drafts.message.emailRecipientList).toEqual(contactRows().map((row) => row[2]))
    expect(goto).toHaveBeenLastCalledWith('share/compose')
    drafts.message = null
  })
})

describe('a contact', () => {
  const fill = async (email: string) => {
    await userEvent.type(screen.getByLabelText('First name'), 'Ada')
    await userEvent.type(screen.getByLabelText('Last name'), 'Marsh')
    await userEvent.type(screen.getByLabelText('E-mail'), email)
  }

  it.each([['answered'], ['lost']])('is added once, the response %s', async (response) => {
    running = openClassicPage('settled', {
      answer: response === 'lost' ? losing('ad-contact-spa') : undefined,
    })
    const goto = follow()
    render(ContactsAddEdit)
    await fill('ada@example.com')
    await userEvent.dblClick(button('Save'))
    await waitFor(() => expect(goto).toHaveBeenCalledWith('share/contacts'))
    const { contactBook } = running.service.couple.guests
    expect(contactBook.contacts.filter((row) => row[2] === 'ada@example.com')).toHaveLength(1)
    expect(contactRows().filter((row) => row[2] === 'ada@example.com')).toHaveLength(1)
  })

  it('cannot take an address that the book has already', async () => {
    openClassicPage()
    render(ContactsAddEdit)
    await fill(contactRows()[0]![2])
    await userEvent.tab()
    await screen.findByText('This e-mail address is in your contacts already.')
    expect(button('Save').disabled).toBe(true)
  })

  it('is not added if the partner has added the same address, and says so', async () => {
    const { contactBook } = openClassicPage().service.couple.guests
    render(ContactsAddEdit)
    contactBook.contacts = [...contactBook.contacts, ['By', 'Partner', 'ada@example.com', 9000, '']]
    await fill('ada@example.com')
    await userEvent.click(button('Save'))
    await screen.findByText('This e-mail address is in your contacts already.')
    expect(contactRows().find((row) => row[2] === 'ada@example.com')?.[0]).toBe('By')
  })

  it('is deleted by its stored e-mail address, without a question about unsaved changes', async () => {
    const { sent } = openClassicPage()
    let isDirty = false
    vi.spyOn(router, 'setDirty').mockImplementation((isMarked) => void (isDirty = isMarked))
    const leftDirty: boolean[] = []
    vi.spyOn(router, 'replaceHash').mockImplementation(() => void leftDirty.push(isDirty))
    vi.spyOn(dialogs, 'isConfirmed').mockResolvedValue(true)
    const contact = contactRows()[0]!
    router.argument = String(contact[3])
    render(ContactsEdit)
    await userEvent.type(screen.getByLabelText('E-mail'), 'x')
    expect(isDirty).toBe(true)
    await userEvent.click(button('Delete'))
    await waitFor(() => expect(leftDirty[0]).toBe(false))
    expect(sent('delete-contact-spa')[0]?.body).toContain(encodeURIComponent(contact[2]))
    expect(contactRows()).not.toContainEqual(contact)
  })
})

describe('many addresses', () => {
  it.each([
    ['typed', 'a@b.co; c@d.co e@f.co,', 'a@b.co,c@d.co,e@f.co'],
    ['typed', '; ,', undefined],
    ['typed', 'a@b.co{Enter}c@d.co{Enter}', 'a@b.co,c@d.co'],
    ['typed', 'a@b.co, nonsense', undefined],
    ['pasted', 'Mia Berg <a@b.co>\n\nc@d.co\nLeo <e@f.co>, g@h.co', 'a@b.co,c@d.co,e@f.co,g@h.co'],
  ] as const)('%s as "%s" are sent as %s', async (how, text, expected) => {
    const { sent } = openClassicPage()
    follow()
    render(ImportContactsCSV)
    await userEvent.click(screen.getByRole('textbox'))
    await (how === 'typed' ? userEvent.keyboard(text) : userEvent.paste(text))
    await userEvent.click(button('Import'))
    if (!expected) await screen.findByText(/One of the addresses is not right/)
    const [request] = sent('import-contact-list')
    expect(new URLSearchParams(request?.body).get('txt_emailaddresses') ?? undefined).toBe(expected)
  })
})

it('imports the chosen ones of another address book, and says when no window opens', async () => {
  openClassicPage()
  const goto = follow()
  const opened = { closed: false, focus: vi.fn(), close: vi.fn() }
  const open = vi.spyOn(window, 'open').mockReturnValueOnce(null)
  open.mockReturnValueOnce(opened as unknown as Window)
  render(ImportContactsGoogle)
  await screen.findByText(/has blocked the window/)
  await userEvent.click(button('Choose contacts again'))
  App.googleImportContacts = [{ name: '', email: 'bakery@example.com' }, 'nonsense', { name: 'Joon Park', email: 'joon@example.com' }] // prettier-ignore
  opened.closed = true
  await waitFor(() => expect(shown()).toEqual(['bakery', 'Joon Park']))
  await userEvent.click(screen.getByRole('checkbox', { name: 'Joon Park' }))
  await userEvent.click(button('Import selected'))
  await waitFor(() => expect(goto).toHaveBeenCalledWith('share/contacts'))
  expect(contactRows().at(-1)?.slice(0, 3)).toEqual(['Joon', 'Park', 'joon@example.com'])
})
