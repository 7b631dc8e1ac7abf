/*
 * Checks the registry router from outside: what an address resolves to, what is reported after a
 * navigation, and what happens when the script of a screen cannot be loaded. The route table tests
 * only resolve addresses, so no guard or hook runs; the later ones call push and go through the
 * handlers set up in createRegistryRouter. Each test builds its own router on a memory history, so
 * added guards and routes stay with it. The trackers and notices are shared by the whole module.
 */
import { createMemoryHistory, type RouteLocationResolved } from 'vue-router'
import { describe, expect, it, vi } from 'vitest'
import { marketingTracker, mobileAnalytics, webTag } from '@/platform/tracking/analytics'
import { notices } from '@/shell/roadblock/notices'
import { createRegistryRouter } from './router'
import { routes } from './routes'

// With spy set to true the module keeps its real code, and its functions also record their calls.
// pageView.ts imports webTag as a bare function, so it cannot be replaced on an object with
// vi.spyOn the way push and logEvent are further down.
vi.mock('@/platform/tracking/analytics', { spy: true })

/** path | title | page | tab | layout, menu when there is one */
const table = `
/edit/menu                                        | Edit                         |                         | registry  | side-menu
/share/menu                                       | Share                        |                         | share     | side-menu
/guest/menu                                       | RSVP                         |                         | rsvp      | side-menu
/edit/contact-information                         | ContactInformation           | ContactInformation      | registry  | side-menu
/edit/contact                                     | ContactInformation           | ContactInformation      | registry  | side-menu
/edit/contact/closeaccount                        | Close Account                | CloseAccountPage        | registry  | side-menu
/edit/contact/close-account                       | Close Account                | CloseAccountPage        | registry  | side-menu
/edit/wvgives                                     | Wishvale Gives               | WishvaleGivesActivity   | registry  | side-menu
/edit/regtype                                     | Registry Offers              | RegistryOffers          | registry  | side-menu
/edit/payments                                    | Edit Payments                | EditPayments            | registry  | side-menu
/settings/payments                                | Edit Payments                | EditPayments            | registry  | side-menu
/edit/twofactor                                   | Two Factor Authentication    | TwoFactorAuthentication | registry  | side-menu
/edit/yournames                                   | Your Names                   | YourNames               | registry  | side-menu
/settings/yournames                               | Your Names                   | YourNames               | registry  | side-menu
/edit/contact/notification-prefs                  | contact                      | NotificationPreferences | registry  | side-menu
/settings/contact/notification-prefs              | contact                      | NotificationPreferences | registry  | side-menu
/edit/privacy-settings                            | PrivacySettings              | PrivacySettings         | registry  | side-menu
/edit/guestsettings                               | PrivacySettings              | PrivacySettings         | registry  | side-menu
/edit/payments/giftcard                           | BALANCE                      | BalancePaymentPage      | registry  | side-menu
/settings/payments/giftcard                       | BALANCE                      | BalancePaymentPage      | registry  | side-menu
/edit/payments/offline                            | OFFLINE                      | OfflinePaymentPage      | registry  | side-menu
/settings/payments/offline                        | OFFLINE                      | OfflinePaymentPage      | registry  | side-menu
/edit/payments/paypalcp                           | PAYPAL_CP                    | PayPalCP                | registry  | side-menu
/edit/payments/paypal_cp                          | PAYPAL_CP                    | PayPalCP                | registry  | side-menu
/settings/payments/paypalcp                       | PAYPAL_CP                    | PayPalCP                | registry  | side-menu
/settings/payments/paypal_cp                      | PAYPAL_CP                    | PayPalCP                | registry  | side-menu
/edit/payments/stripe                             | STRIPE                       | Stripe                  | registry  | side-menu
/settings/payments/stripe                         | STRIPE                       | Stripe                  | registry  | side-menu
/edit/cover                                       | Edit Cover Photo             | CoverPhotoPage          | registry  | side-menu
/edit/dummy                                       | Edit Dummy                   | DummyPage               | registry  | side-menu
/share/url                                        | Share Url                    | ShareUrl                | share     | side-menu
/share/print-cards                                | Print Cards                  | PrintCards              | share     | side-menu
/share/print-cards/qr                             | Print Cards                  | PrintCards              | share     | side-menu
/guest/contact-collector                          | Contact Collector            | ContactCollectorPage    | rsvp      | side-menu
/guest/guest-list                                 | Guest List                   | GuestListPage           | rsvp      | side-menu
/guest/guest-list/add                             | Guest List                   | AddGuestPage            | rsvp      | side-menu
/guest/guest-list/view/17                         | Guest List                   | EditGuestPage           | rsvp      | side-menu
/guest/guest-list/edit-party/17                   | Guest List                   | EditPartyPage           | rsvp      | side-menu
/guest/guest-list/edit-party-search/17            | Guest List                   | PartySearchPage         | rsvp      | side-menu
/guest/guest-list/add/many                        | Guest List                   | ImportGuestListPage     | rsvp      | side-menu
/guest/rsvp-form                                  | Rsvp Form                    | RsvpFormPage            | rsvp      | side-menu
/guest/rsvp-settings                              | Rsvp Settings                | RsvpSettingsPage        | rsvp      | side-menu
/guest/password-protection                        | Password Protection          | PasswordProtectionPage  | rsvp      | side-menu
/guest/rsvp-form/add-question                     | Rsvp Form                    | EditRsvpQuestionPage    | rsvp      | side-menu
/guest/rsvp-form/edit-question/3                  | Rsvp Form                    | EditRsvpQuestionPage    | rsvp      | side-menu
/guest/rsvp-responses                             | Rsvp Responses               | RsvpResponsesPage       | rsvp      | side-menu
/guest/rsvp-responses/17                          | Rsvp Responses for one Guest | RsvpOneGuestResponses   | rsvp      | side-menu
/guest/message-guests                             | Message Guests               | MessageGuestsPage       | rsvp      | side-menu
/guest/message-guests/new-email                   | Compose New Email            | ComposeGuestMessage     | rsvp      | side-menu
/guest/message-guests/new-rsvp                    | Compose New RSVP Reminder    | ComposeGuestMessage     | rsvp      | side-menu
/guest/message-guests/new-email/preview           | Preview E-mail               | ViewRsvpMessage         | rsvp      | side-menu
/guest/message-guests/new-rsvp/preview            | Preview E-mail               | ViewRsvpMessage         | rsvp      | side-menu
/guest/message-guests/new-email/upload-image      | Preview E-mail               | GuestMessageImagePicker | rsvp      | side-menu
/guest/message-guests/new-rsvp/upload-image       | Preview E-mail               | GuestMessageImagePicker | rsvp      | side-menu
/guest/message-guests/new-email/select-recipients | Select Message Recipients    | SelectMessageRecipients | rsvp      | side-menu
/guest/message-guests/new-rsvp/select-recipients  | Select Message Recipients    | SelectMessageRecipients | rsvp      | side-menu
/guest/message-guests/sent/5                      | View Message                 | ViewRsvpMessage         | rsvp      | side-menu
/guest/text-templates                             | Text Templates               | TextTemplatesPage       | rsvp      | side-menu
/dashboard                                        | Dashboard                    | Dashboard               | dashboard | default
/mass-pay-redeem/paypal                           |                              | MassPayRedeem           | gifts     | default
/gifts/balance/brands                             | RedeemGiftCardsList          | RedeemGiftCardsList     | gifts     | default
/wishvale-debit-card-redeem                       |                              | DebitCardRedeem         | gifts     | default
/gifts/balance/brands/abc-gc                      |                              | RedeemBalance           | gifts     | default
/wishvale-gives-redeem/x                          |                              | WvGivesRedeemPage       | gifts     | default
/gifts                                            | Gifts                        | GiftsPage               | gifts     | default
/gifts/bank-activity                              | Bank Activity                | BankActivity            | gifts     | default
/gifts/gift-card-redeem/9                         | Redeem Gift Card             | GiftCardRedeem          | gifts     | default
/gifts/stripe-bank-activity                       | Stripe Bank Activity         | StripeBankActivity      | gifts     | default
/gifts/your-gift-cards                            | Your Gift Cards              | YourGiftCardsPage       | gifts     | default
/test                                             | Test                         | TestPage                | dashboard | default
/design                                           | 404                          | NotFoundPage            | dashboard | default
/edit/regitems                                    | 404                          | NotFoundPage            | dashboard | default
/site/wedding-date                                | Site Page Date               | SitePage                | site      | full-width
/site/cover                                       | Site Cover                   | SitePage                | site      | full-width
/site/contact-person                              | Site Page Contact            | SitePage                | site      | full-width
/site/honeymoon-destination                       | Site Page Honeymoon          | SitePage                | site      | full-width
/site                                             | Site Page                    | SitePage                | site      | full-width
/travel-deals                                     | Travel Deals                 | TravelDealsPage         | deals     | full-width
/verification                                     | Verification                 | IdentityVerification    |           | none
/verification/gifts%2Fbalance%2Fbrands            | Verification                 | IdentityVerification    |           | none
/signup/auth-2fa-pending                          |                              | Pending2FA              |           | none
/login/tfa-challenge                              |                              | LoginTwoFa              |           | none
`
/**
 * The outer trim removes the line breaks at both ends, which would otherwise become rows with one
 * empty cell. Blank cells stay as empty strings and keep their place: /edit/menu gives
 * ['/edit/menu', 'Edit', '', 'registry', 'side-menu']. A row needs its four bars even where a
 * value is absent, or the later cells move to the left.
 */
const rows = table
  .trim()
  .split('\n')
  .map((row) => row.split('|').map((cell) => cell.trim()))

const router = () => createRegistryRouter(createMemoryHistory())

/**
 * Vue's compiler derives __name from the file name of a script setup component, so the page column
 * holds names such as DummyPage for DummyPage.vue.
 */
interface Page {
  __name?: string
}

/** The start script includes some of the pages; the others are loaded. */
async function pageOf({ matched }: RouteLocationResolved): Promise<string> {
  const page = matched[0]?.components?.default as Page | (() => Promise<{ default: Page }>) | undefined
  // A function is taken to be a lazy import and is called, since resolving an address loads
  // nothing; an object is a component that is already there. A route without a component, or with
  // one that has no __name, gives an empty string, which matches the blank page cell of the menu
  // rows.
  return (typeof page === 'function' ? (await page()).default : page)?.__name ?? ''
}

describe('the route table', () => {
  it.each(rows)('%s is %s', async (path, name, page, tab, layout) => {
    const route = router().resolve(path!)
    const { meta } = route
    // Absent meta values become what the table writes for them: an empty cell for title and tab,
    // the word default for the layout. For /verification the result is ['Verification',
    // 'IdentityVerification', '', 'none']. The title comes from meta.name and not from route.name,
    // because a title such as Guest List is shared by several routes, which therefore have no
    // route name.
    expect([
      meta.name ?? '',
      await pageOf(route),
      meta.navigationTab ?? '',
      meta.layout ?? 'default',
    ]).toEqual([name, page, tab, layout])
  })

  it('loses no route to another of the same name', () => {
    const registry = router()
    // When a route is added under a name that is taken, vue-router removes the earlier one, so a
    // lost route shows up as a smaller count. Aliases are records of their own in getRoutes and
    // are left out, since routes lists only the originals. The Set counts two records with the
    // same path once, so a doubled path fails here too.
    expect(
      new Set(
        registry
          .getRoutes()
          .filter((route) => !route.aliasOf)
          .map((route) => route.path),
      ).size,
    ).toBe(routes.length)
    // These names exist only because their titles occur once in the route table; resolve throws
    // for an unknown name. The result is the path of the route itself, although the same pages can
    // also be reached under /settings.
    expect(registry.resolve({ name: 'Edit Payments' }).path).toBe('/edit/payments')
    expect(registry.resolve({ name: 'PAYPAL_CP' }).path).toBe('/edit/payments/paypalcp')
    // The slashes in this value must not split it into several path segments. In the address they
    // are written as %2F, as in the /verification row of the table, and params.next has to give
    // back the plain text.
    const next = 'guest/message-guests/new-email'
    expect(registry.resolve({ name: 'Verification', params: { next } }).params.next).toBe(next)
  })

  it('tells a section page which section to show', () => {
    const { matched } = router().resolve('/site/cover')
    // The /site rows all show SitePage, so the page column cannot tell whether an address leads to
    // the right section; the props of the record decide that. vue-router keeps props by view name,
    // which is why they are found under default.
    expect(matched[0]?.props.default).toEqual({ scrollToModule: 'module_cover' })
  })
})

describe('page views', () => {
  it('are reported once for the page that is shown, and not for a navigation that did not happen', async () => {
    const push = vi.spyOn(marketingTracker, 'push')
    const logEvent = vi.spyOn(mobileAnalytics, 'logEvent')
    const registry = router()
    // The redirect from / to /dashboard is followed before guards and hooks run, so afterEach is
    // called once, for /dashboard, and / is not reported as a page of its own.
    await registry.push('/')
    expect(registry.currentRoute.value.path).toBe('/dashboard')
    // The brackets are, from the outside in, the list of calls, the arguments of one call, and the
    // command passed as the single argument. One page view makes two calls, with setPath first so
    // that trackPageView counts the new path.
    expect(push.mock.calls).toEqual([[['setPath', '/our-registry/dashboard']], [['trackPageView']]])
    // This holds only while WV.isApp is set, as reportPageView leaves out the mobile analytics on
    // the web site.
    expect(logEvent).toHaveBeenCalledExactlyOnceWith('screenview', { screenName: '/our-registry/dashboard' })
    expect(webTag).toHaveBeenLastCalledWith('send', 'pageview', '/our-registry/dashboard')

    // A guard that returns false cancels the navigation. push then resolves instead of rejecting,
    // and afterEach still runs, but with a failure, which makes it return before reportPageView.
    // The count stays at the two calls of the dashboard view.
    registry.beforeEach((to) => to.path !== '/gifts')
    await registry.push('/gifts')
    expect(push).toHaveBeenCalledTimes(2)
  })
})

it('covers the page with a way on when a screen does not load, until another one is shown', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const registry = router()
  // vue-router calls a function component during the navigation to load it, so the rejected
  // promise acts like a script that the server no longer has. Although it is added last, /gone
  // wins over the catch-all route, because a fixed path ranks higher.
  registry.addRoute({ path: '/gone', component: () => Promise.reject(new Error('The script is gone')) })
  // push rejects with the load error after the onError handler has run, so the roadblock can be
  // checked right away.
  await expect(registry.push('/gone')).rejects.toThrow('The script is gone')
  expect(notices.roadblock).toBeDefined()
  await registry.push('/test')
  expect(notices.roadblock).toBeUndefined()
})
