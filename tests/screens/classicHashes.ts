/**
 * Lists the classic screens by their hashes, in areas that each name the couple to sign in with.
 * The tests make a journey of every entry and hand `couple` and `hashes` to `visitClassic`, which
 * signs in once and then loads a page for each hash, in the order given here. A screen that shows
 * no heading ends its journey, so the hashes after it in that area are not visited.
 */
interface ClassicArea {
  /**
   * Starts the name of the journey, as in `gift list on a phone`, so it should be unique for
   * failures to be told apart.
   */
  area: string
  /** The log-in of a sample couple that can open the screens. */
  couple: string
  /**
   * Written without the `#`, which `visitClassic` adds: `edit/hotels/add` is opened as
   * `/classic-pages.html#edit/hotels/add`. An empty list would pass without checking a screen.
   */
  hashes: string[]
}

/**
 * Areas with this log-in share no session through it; each journey signs in for itself.
 */
const ANA = 'ana@example.com'

/** A hash for every classic screen. Add new screens here. */
export const classicHashes: ClassicArea[] = [
  {
    area: 'first-run set-up',
    couple: 'setup@example.com',
    hashes: ['setup', 'setup/theme', 'setup/payments'],
  },
  {
    area: 'account and texts',
    couple: ANA,
    hashes: [
      'edit/contact/email_prefs',
      'edit/contact/closeaccount',
      'edit/urt',
      'edit/partners/edit/1',
      'edit/partners',
      'edit/hotels/edit/1',
      'edit/hotels/add',
      'edit/hotels',
      'edit/dateloc',
      'edit/addinfo',
      'edit/contactperson',
      'design',
      'edit/greeting',
    ],
  },
  {
    area: 'gift list',
    couple: ANA,
    hashes: [
      'edit/regitems',
      'edit/regitems/add',
      'edit/regitems/add/section',
      'edit/regitems/add/section/custom',
      'edit/regitems/add/giftcard',
      'edit/regitems/add/custom',
      'edit/regitems/add/custom/select',
      'edit/regitems/edit/102',
      'edit/regitems/edit/113',
      'edit/regitems/add/custom/add_image',
      'edit/regitems/add/custom/add_image/web_search',
    ],
  },
  {
    area: 'photos',
    couple: ANA,
    hashes: [
      'edit/photos',
      'edit/photos/add',
      'edit/photos/add/facebook',
      'edit/photos/add/instagram',
      'edit/photos/edit/603',
      'edit/photos/slideshow',
      'design/add_cover',
    ],
  },
  {
    area: 'gifts',
    couple: ANA,
    hashes: [
      'gifts/item/8119',
      'gifts/item/8116',
      'gifts',
      'gifts/balance',
      'gifts/balance/view/5210',
      'gifts/add',
      'gifts/item/8115',
      'gifts/item/8118',
      'gifts/item/8101',
      'gifts/notes/8115',
      'gifts/notes/email/8115',
      'gifts/notes/greeting/8115',
    ],
  },
  {
    area: 'payments',
    couple: ANA,
    hashes: [
      'edit/payments/offline',
      'edit/payments/balance',
      'edit/payments/paypal',
      'edit/payments/paypal_confirm',
      'edit/payments/paypal_verify',
    ],
  },
  {
    area: 'payments by WePay',
    couple: 'wepay@example.com',
    hashes: [
      'edit/payments/wepay',
      'edit/payments/wepay-legacy',
      'edit/payments/offline',
      'edit/payments/custom',
    ],
  },
  { area: 'payments by PayPal', couple: 'classic@example.com', hashes: ['edit/payments/paypal'] },
  {
    area: 'sharing',
    couple: ANA,
    hashes: [
      'publish',
      'share/online',
      'share/privacy',
      'share/social',
      'share/updates',
      'share/updates/new',
      'share/updates/edit/73',
      'share/updates/followers',
    ],
  },
  {
    area: 'e-mails and contacts',
    couple: ANA,
    hashes: [
      'share/compose',
      'share/compose/preview',
      'share/compose/message_image',
      'share/sent',
      'share/sent/view/13',
      'share/contacts',
      'share/contacts/add',
      'share/contacts/add/one',
      'share/contacts/add/many',
      'share/contacts/edit/1001',
    ],
  },
]
