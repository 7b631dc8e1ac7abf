import { settings } from '@/platform/settings'

/** Plain text, bold text, or a link to another site. */
type Passage = string | { bold: string } | { text: string; href: string }

export interface Help {
  title?: string
  passages: Passage[]
  /** Links to a screen (`to`) or to another site (`href`). */
  button?: { text: string; to?: string; href?: string }
}

const { supportTeamContactUrl, helpArticles } = settings
const contactUs = { text: 'Contact us', href: supportTeamContactUrl }
const editPayments = { text: 'Edit Payment Options', to: '/edit/payments' }

/** The reasons for closing an account, in the order of the list, each with an alternative for the couple. */
export const closingReasons: { value: string; text: string; help: Help }[] = [
  {
    value: 'FEES',
    text: 'Fees',
    help: {
      title: 'Wishvale is now fee-free!',
      passages: [
        'Your friends and family can easily shop from your gift list and checkout with a debit/credit card, Apple Pay or Google Wallet. With Wishvale Wallet, there are ',
        { bold: 'no fees at check out, no fees to you, and no fees to redeem your funds' },
        '. You choose how and when to redeem your funds. Couples can redeem funds via a combination of PayPal, Venmo, and nearly 200 popular gift card brands with NO FEES! Learn more ',
        { text: 'here', href: helpArticles.paymentOptions },
        '.',
      ],
      button: { ...editPayments, text: 'View Payment Settings' },
    },
  },
  {
    value: 'URL_CHANGE',
    text: "Want to start over/can't update something",
    help: {
      title: 'New info? No Problem',
      passages: [
        "You don't have to close your account to change your URL or account information. We are ",
        { ...contactUs, text: 'here to help' },
        ' if you need any assistance designing your Wishvale!',
      ],
      button: { text: 'Edit my URL', to: '/share/url' },
    },
  },
  {
    value: 'PAYMENT_SETTINGS',
    text: 'Payment settings',
    help: {
      title: 'Flexible Payment Options',
      passages: [
        'Receive your gift money in the most convenient way for you: Fee-free to your PayPal or Venmo, with fee-free gift cards, or direct to your bank account for a small fee.',
      ],
      button: editPayments,
    },
  },
  {
    value: 'COMPLICATED',
    text: 'Personal reasons',
    help: {
      title: 'Need Help?',
      passages: [
        "Take advantage of our stellar, 5-star support team! We'll help you solve any issue and even consult on the best way to set up your page to maximize gifts and minimize fees.",
      ],
      button: contactUs,
    },
  },
  {
    value: 'HATE_GIFT_CARDS',
    text: 'I don’t want gift cards',
    help: {
      title: 'How to Get Cash',
      passages: [
        'Did you know you can receive your Wishvale Wallet funds directly to your PayPal or Venmo account fee free? If you aren’t seeing that option, ',
        { ...contactUs, text: 'contact us' },
        ' or ',
        { text: 'learn more here', href: helpArticles.payoutsToPayPalOrVenmo },
        '. We are also proud to offer the My Bank Account payment option where you can receive your gift funds direct to your bank account for a small fee.',
      ],
      button: editPayments,
    },
  },
  {
    value: 'WANT_SIMPLE_CASHREG',
    text: 'I want a simple cash registry',
    help: {
      title: 'Cash is King',
      passages: [
        "To configure your wishvale for monetary contributions only, simply turn off the Registry Item List. Once that's done, guests can enter a gift amount, pay online and the money will be sent to you to according to your Payment Settings.",
      ],
      button: { text: 'Turn off items', to: '/edit/regitems' },
    },
  },
  {
    value: 'FOUND_ANOTHER',
    text: 'I found another site',
    help: {
      title: 'Why not both?',
      passages: [
        "Our mission is to make the Honeymoon happen for all couples, and we really mean it! Let us know how we can support you. If you found something you are happy with but still want to use us for fee-free gifting, we've got your back! Click below to learn how to add your Wishvale to other sites.",
      ],
      button: { text: 'How to link', href: helpArticles.linkingTheRegistry },
    },
  },
  {
    value: 'DESIGN_OPTIONS',
    text: 'Design options',
    help: {
      title: 'Make Your Page Pop',
      passages: ['Our support team stands ready to help you design your page. Let us know if we can help!'],
      button: contactUs,
    },
  },
  {
    value: 'NO_HONEYMOON',
    text: 'Wedding/Honeymoon complete',
    help: {
      title: 'Congrats!',
      passages: [
        'We hope it was wonderful! We recommend leaving your Wishvale active for up to a year after your wedding date for any gifts that might come in late.',
      ],
    },
  },
  {
    value: 'OTHER',
    text: 'Other',
    help: {
      passages: [
        "Tell us briefly why you decided to close your account — we'd love the opportunity to improve.",
      ],
    },
  },
]
