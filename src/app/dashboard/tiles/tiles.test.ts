/*
 * Checks three dashboard tiles against a local service: the received gifts, the address of the
 * website and the offer to convert an old page. A test chooses a kind of couple, changes its
 * record before the tile is shown, and may replace single answers with errors. The expectations
 * cover what the tile displays and, for actions, which requests reach the service and how often.
 */
import { fireEvent, screen } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { showTile } from '@tests/support/tile'
import type { Couple } from '@service/records/couple'
import type { CoupleKind } from '@service/records/profile'
import * as clipboard from '@/platform/clipboard'
import { WV } from '@/shell/session/wv'
import { useUserStore } from '../../store/user'
import { useUserAttributesStore } from '../../store/user_attributes'
import ReceivedGiftsTile from './ReceivedGiftsTile.vue'
import UpdateWishvaleTile from './UpdateWishvaleTile.vue'
import WebsiteAddress from './WebsiteAddress.vue'

vi.mock('@/platform/clipboard', { spy: true })

const withoutGifts = ({ gifts }: Couple) => void Object.assign(gifts, { purchased: [], redemptions: [] })

describe('the gifts tile', () => {
  // The columns after the name are the kind of couple, a change to its record, the title, the
  // amount and the second link. The wallet shows whole amounts such as $649, the other title has
  // two decimals, as in £1240.00. An empty wallet offers sharing instead of redeeming once the
  // set-up is complete.
  it.each<[string, CoupleKind, ((couple: Couple) => void) | undefined, string, string, string]>([
    ['a wallet with gifts', 'settled', undefined, 'Wishvale Wallet', '$649', 'Redeem'],
    ['an empty wallet, all set up', 'settled', withoutGifts, 'Wishvale Wallet', '$0', 'Share Your Wishvale'],
    ['payments to the bank', 'pounds', undefined, 'Total Money Raised', '£1240.00', 'Share Your Wishvale'],
    ['nothing yet', 'new', undefined, 'Total Money Raised', '$0.00', 'Share Your Wishvale'],
  ])('shows %s', async (_, couple, change, title, amount, action) => {
    const { container } = await showTile(ReceivedGiftsTile, { couple, change })
    // The expectations below do not wait, so the user record must have arrived before them.
    await useUserStore().load()
    expect(screen.getByRole('heading').textContent).toBe(title)
    expect(container.querySelector('.wv-figure')?.textContent).toBe(amount)
    expect(screen.getAllByRole('link').map(({ textContent }) => textContent.trim())).toEqual([
      'View All Gifts',
      action,
    ])
  })

  it('shows its amounts even if the checklist cannot be loaded', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    // Refuses just the requests for the checklist; undefined leaves the others to the local
    // service.
    const answer = (request: Request) =>
      request.url.includes('/details') ? new Response('', { status: 403 }) : undefined
    const { container } = await showTile(ReceivedGiftsTile, { answer })
    expect(container.querySelector('.unknown')).toBeNull()
    // The failure of the checklist must not turn into an error of this tile.
    expect(screen.queryByRole('button', { name: 'Reload' })).toBeNull()
  })

  it('offers no redeeming of an empty wallet while steps are missing', async () => {
    const change = (couple: Couple) => {
      withoutGifts(couple)
      // Without a path one step of the set-up is missing, unlike in the row "an empty wallet, all
      // set up" above.
      couple.user.path = null
    }
    await showTile(ReceivedGiftsTile, { change })
    const redeem = screen.getByRole('link', { name: 'Redeem' })
    // An anchor without href has no link role of its own, so finding it by role also shows that
    // screen readers still hear a link, marked as disabled.
    expect(redeem.getAttribute('aria-disabled')).toBe('true')
    expect(redeem.hasAttribute('href')).toBe(false)
  })
})

describe('the address of the website', () => {
  async function show(change?: (couple: Couple) => void, isProtected = false) {
    WV.siteProtected = isProtected
    const view = await showTile(WebsiteAddress, {
      change,
      props: { preview: 'https://wishvale.test/site/1' },
    })
    await Promise.all([useUserStore().load(), useUserAttributesStore().load()])
    return view
  }

  // The rows show which state wins when several apply: hidden comes before offline, and offline
  // before the password. The first row has all three and still says "Hidden From Search Engines".
  it.each<[string, Partial<Couple['user']>, boolean]>([
    ['Hidden From Search Engines', { hide: 1, path: null }, true],
    ['Offline', { path: null }, true],
    ['Password Protected', {}, true],
    ['Live Registry', {}, false],
  ])('says: %s', async (text, user, isProtected) => {
    await show((couple) => void Object.assign(couple.user, user), isProtected)
    expect(screen.getByText(text)).toBeTruthy()
    // A row without a path keeps the couple's own one: undefined differs from null, so "Choose
    // URL" must be absent. With null it must be there.
    expect(screen.queryByText('Choose URL') === null).toBe(user.path !== null)
  })

  it('offers nothing until it is known', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    // Matches the user record itself, whose address ends with the number; longer addresses below
    // it are answered as usual.
    const answer = (request: Request) =>
      /users\/\d+$/.test(request.url) ? new Response('', { status: 403 }) : undefined
    await showTile(WebsiteAddress, { answer })
    await screen.findByRole('button', { name: 'Reload' })
    expect(screen.queryByText('Choose URL')).toBeNull()
  })

  it('is copied during the tap, and shows "copied" only after a success', async () => {
    // Holds the handlers of the latest copy, so the test decides when and how each one ends.
    let finish!: { resolve: () => void; reject: (reason: Error) => void }
    const copy = vi
      .mocked(clipboard.copyText)
      .mockImplementation(() => new Promise((resolve, reject) => (finish = { resolve, reject })))
    WV.main_url = 'https://wishvale.test'
    // Starts without attributes, so the single one found later comes from this tap.
    const { service, sent } = await show(({ attributes }) => void attributes.splice(0))
    const button = screen.getByRole('button', { name: /Copy URL/ })

    // A plain click without awaiting: the expectation below fails if the copy starts any later
    // than in the click handler. Browsers may refuse access to the clipboard once the tap is over.
    button.click()
    expect(copy).toHaveBeenCalledExactlyOnceWith('https://wishvale.test/site/anaandben')
    // The sharing is recorded while the copy is still pending, so it does not depend on its
    // success.
    await vi.waitFor(() => expect(useUserAttributesStore().hasSharedActivity).toBe(true))
    expect(service.couple.attributes).toHaveLength(1)
    expect(sent('/userlog')).toBe(1)
    expect(screen.queryByText('Copied!')).toBeNull()
    finish.resolve()
    await screen.findByText('Copied!')

    button.click()
    // The second click has already replaced finish, so this rejects the second copy. The earlier
    // "Copied!" has to go as well.
    finish.reject(new Error('Not allowed'))
    await screen.findByText('Not copied')
    expect(screen.queryByText('Copied!')).toBeNull()
  })
})

// The last column is the number of conversions sent. A page that is already converted needs none;
// a conversion whose response is lost is sent once and not repeated. In both cases the tile asks
// for the user to be reloaded.
it.each([
  ['has converted already', true, 0],
  ['has not converted, and whose response gets lost', false, 1],
])('opens the website from a page that the partner %s', async (_, isConverted, conversions) => {
  const reloadUser = vi.fn()
  const user = () => useUserStore()
  // As on the dashboard, the tile disappears once the record shows the website.
  const host = () => (user().use_site ? undefined : h(UpdateWishvaleTile, { reloadUser }))
  const { service, sent, connection } = await showTile(host, { couple: 'classic' })
  await user().load()
  await fireEvent.click(await screen.findByRole('button', { name: 'Convert Now' }))
  // Changed between the two taps, while the store still holds the old record. Sending nothing
  // therefore requires a fresh look at the service.
  if (isConverted) service.couple.user.use_site = 1
  connection.losesChanges = true
  await fireEvent.click(screen.getByRole('button', { name: 'Take me there' }))
  await vi.waitFor(() => expect(reloadUser).toHaveBeenCalledOnce())
  expect(sent('runSiteConversionJob')).toBe(conversions)
})
