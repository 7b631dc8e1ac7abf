/*
 * Holds the reasons a couple can give for closing the account, most of them with a text that
 * offers an alternative and a button leading to it. The entries are plain data built once when the
 * module loads, so the two shared addresses, for support and for the payment settings, are worked
 * out at that moment and must be declared above the list. The order of the array is the order on
 * the screen, so moving an entry moves it there too.
 */
import { settings } from '@/platform/settings'
import { pageAddress } from '@/shell/pages'

interface Help {
  /**
   * Left out where the text stands on its own, as for 'Other', so a reader of this type must cope
   * with a missing title.
   */
  title?: string
  text: string
  /**
   * Separate points that belong to the text; 'Fees' introduces four of them with a colon at the
   * end of its text.
   */
  options?: string[]
  /** Shown after the text: a link to the support team, then this text. */
  afterContactLink?: string
  /**
   * The target is either a full page address, as with paymentSettings, or a hash such as
   * '#share/url' for a screen of the classic editor, so whatever follows it has to handle both
   * forms.
   */
  button?: { text: string; target: string }
}

/**
 * The code identifies a reason and the name is what the couple reads, so a name can be reworded
 * without touching the code.
 */
interface ClosingReason {
  code: string
  name: string
  /**
   * Absent for 'Select a reason' and 'Design options', which have no alternative to offer.
   */
  help?: Help
}

/**
 * Two reasons, 'Complicated' and 'I found another site', send the couple here through their
 * button.
 */
export const supportTicket = settings.outsidePages.newTicket

/**
 * Fees, payment settings and unwanted gift cards are all dealt with on the same screen, so these
 * three reasons share one address.
 */
const paymentSettings = pageAddress('registry-app', { screen: 'edit/payments' })

/** The reasons for closing an account, in the order of the list, with the alternatives. */
export const closingReasons: ClosingReason[] = [
  { code: '', name: 'Select a reason' },
  {
    code: 'FEES',
    name: 'Fees',
    help: {
      title: 'It’s Easy to Avoid Fees',
      text: 'Did you know Wishvale is the only honeymoon and cash registry with zero-fee options? Eliminate or reduce your overall fees to an average of less than 2% with these options:',
      options: [
        'Register for zero-fee gift cards',
        'Receive cash or checks directly from guests',
        'Choose the Wishvale Balance (available for USD only) where you redeem gift funds for your choice of zero-fee gift cards from travel, retail, experience and entertainment brands, and more.',
        'Setup a custom payment option to your own preferred payment method.',
      ],
      button: { text: 'CHOOSE FREE OPTIONS', target: paymentSettings },
    },
  },
  {
    code: 'URL_CHANGE',
    name: 'URL/Hashtag change',
    help: {
      title: 'New Wedding Hashtag? No Problem',
      text: "You don't have to close your account to change your page URL/hashtag. Just follow this link:",
      button: { text: 'EDIT PAGE URL', target: '#share/url' },
    },
  },
  {
    code: 'PAYMENT_SETTINGS',
    name: 'Payment settings',
    help: {
      title: 'Flexible Payment Options',
      text: 'Receive your gift money in the most convenient way for you: Via your bank account, your PayPal account, cash or check gifts only or register for zero-fee gift cards (available for USD only).',
      button: { text: 'EDIT PAYMENT OPTIONS', target: paymentSettings },
    },
  },
  {
    code: 'COMPLICATED',
    name: 'Complicated',
    help: {
      title: 'Need Help?',
      text: 'Take advantage of our stellar, 5-star support team! We’ll help you solve any issue and even consult on the best way to set up your page to maximize gifts and minimize fees.',
      button: { text: 'CONTACT US', target: supportTicket },
    },
  },
  {
    code: 'HATE_GIFT_CARDS',
    name: "I don't want gift cards",
    help: {
      title: 'How to Get Cash',
      text: 'Gift cards are a great no-fee option, but if you just need the cash, we got you covered. Click here to change your payment settings to bank account, PayPal or even via old-fashioned cash or check.',
      button: { text: 'EDIT PAYMENT OPTIONS', target: paymentSettings },
    },
  },
  {
    code: 'WANT_SIMPLE_CASHREG',
    name: 'I want a simple cash registry',
    help: {
      title: 'Cash is King',
      text: 'To configure your wishvale for monetary contributions only, simply turn off the Registry Item List. Once that’s done, guests can enter a gift amount, pay online and the money will be sent to you to according to your Payment Settings.',
      button: { text: 'TURN OFF ITEMS', target: '#edit/regitems' },
    },
  },
  {
    code: 'FOUND_ANOTHER',
    name: 'I found another site',
    help: {
      title: 'Why Wishvale is Best',
      text: 'Yep, there are plenty of options out there. However only Wishvale users have access to 5-star, personal support, the lowest overall fees, the highest amounts given and custom travel deals delivered each week to your inbox — stay with us today and ask us for a free gift card!',
      button: { text: 'CONTACT US', target: supportTicket },
    },
  },
  { code: 'DESIGN_OPTIONS', name: 'Design options' },
  {
    code: 'NO_HONEYMOON',
    name: "I'm not going on a honeymoon",
    help: {
      title: 'No Honeymoon? No Problem.',
      text: 'If you are not taking a trip you can still use Wishvale as a universal registry or cash fund. Add items from the web, link store registries and/or link a bank account to your Wishvale to collect cash for your future. Edit rure zedozidi now, or ',
      afterContactLink:
        ' and our 5-star support team is here to help you customize rure zedozidi and receive meaningful gifts from your guests.',
      button: { text: 'EDIT REGISTRY', target: '#edit/regitems/add' },
    },
  },
  {
    code: 'OTHER',
    name: 'Other',
    help: {
      text: 'Tell us briefly why you decided to close your account — we’d love the opportunity to improve. We’ll address your feedback quickly, and if you decide to stay, a free gift card is yours.',
    },
  },
]
