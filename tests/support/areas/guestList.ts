import { screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, vi } from 'vitest'
import type { Guests } from '@service/records/guests'
import type { RsvpGuest } from '@/shell/records/guests'
import { openRegistryApp } from '../registryApp'
import { signIn } from '../signIn'

type Answer = Parameters<typeof signIn>[0]
type Guest = string | (Partial<RsvpGuest> & { name: string })

interface Setting {
  /** The guests by party, as "First Last". Their ids start at 1, those of the parties at 101. */
  parties: Guest[][]
  /** The ids of guests who have responded. */
  answered?: number[]
  answer?: Answer
  /** Further changes of the mock server's data. */
  change?: (guests: Guests) => unknown
}

const blank = {
  title: null,
  email: null,
  phone: null,
  address1: null,
  address2: null,
  city: null,
  state: null,
  zip_code: null,
  country_code: null,
  is_wedding_guest: true,
  is_wedding_party: false,
  address_from_main: false,
}

/** Opens a screen below "/guest/guest-list". */
export const openGuestList = (path: string, setting: Setting) =>
  openGuests(`/guest/guest-list${path}`, setting)

/** Opens a screen for a couple with just these guests. */
export async function openGuests(path: string, { parties, answered = [], answer, change }: Setting) {
  const { service, requests, connection } = signIn(answer)
  const { guests } = service.couple
  let id = 0
  guests.groups = parties.map((party, index) => ({
    id: 101 + index,
    guests: party.map((guest) => {
      const { name, ...fields } = typeof guest === 'string' ? { name: guest } : guest
      const [fname, lname] = name.split(' ')
      return {
        ...blank,
        id: ++id,
        guest_group_id: 101 + index,
        fname: fname || null,
        lname: lname ?? null,
        ...fields,
      }
    }),
  }))
  const answers = (ids: number[]) =>
    void (guests.answers = { 1: Object.fromEntries(ids.map((id) => [id, 'Yes'])) })
  answers(answered)
  change?.(guests)
  const { router } = await openRegistryApp(path)
  return {
    router,
    connection,
    guests,
    answers,
    /** The bodies of the requests to a route of the guest list. */
    sent: (change: string) =>
      requests.filter(({ path }) => path.endsWith(`/${change}`)).map(({ body }): unknown => JSON.parse(body)),
    arrivesAt: (path: string) => vi.waitFor(() => expect(router.currentRoute.value.path).toBe(path)),
  }
}

/** Presses a button, a link or a check box by its text. */
export async function press(text: string): Promise<void> {
  const words = await screen.findByText(text)
  await userEvent.click(words.closest('button') ?? words)
}

export const refusing =
  (change: string, status = 500): Answer =>
  (request) =>
    request.url.endsWith(`/${change}`) ? new Response(null, { status }) : undefined
