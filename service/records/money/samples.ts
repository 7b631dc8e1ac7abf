import type { Couple } from '../couple'
import { CASH, CHECK, mailbox, WALLET, type Redemption } from './gifts'
import { give, type Giving } from './giving'

const HOUR = 60
const DAY = 24 * HOUR

type Sample = Omit<Giving, 'items'> & {
  minutesAgo: number
  gives: [name: string, price: number, number?: number][]
}

const gifts: Sample[] = [
  {
    minutesAgo: 5 * DAY,
    name: 'Sofia Marino',
    message: 'One for each day you promised to call. Love you two!',
    payment: WALLET,
    gives: [
      ['Surf Lesson', 55],
      ['Crater Lake Hike', 60],
      ['Picnic in the Vineyard', 48, 2],
    ],
  },
  {
    minutesAgo: 2 * HOUR,
    name: 'Uncle Henry',
    message: 'I still do not trust the internet with my money. See you at the church.',
    payment: CHECK,
    gives: [['Flights to Lisbon', 100]],
  },
  {
    minutesAgo: 10,
    name: 'Lily & Sam Porter',
    message: 'We will bring it to the wedding, in an envelope with far too much glitter.',
    payment: CASH,
    gives: [['Night at a Mountain Lodge', 180]],
  },
]

const notes = [
  [1, 'Thank you!', 'Dear Lucas,\nwe will order the sardines. Both of us. Twice.\nAna & Ben'],
  [2, 'Greetings from our honeymoon', 'Wish you were here. Well, nearly.\nAna & Ben'],
] as const
const UPDATE = 3

/** One note of every kind about a gift. The last update was deleted. */
function addNotes({ gifts, guests: { messages }, websiteExtras }: Couple, giver: string): void {
  const { notes: sent } = gifts.purchased.find(({ name }) => name === giver)!.parcel
  for (const [type, subject, email_content] of notes) {
    const id = messages.length + 1
    const recipients = [mailbox(giver)]
    messages.unshift({ id, subject, email_content, recipients, sent_text: 'Sent to 1 guest' })
    sent.push({ messageid: id, type })
  }
  const [latest] = websiteExtras.bridge_thread
  if (latest) sent.push({ messageid: latest.threadId, type: UPDATE })
  sent.push({ messageid: 70, type: UPDATE })
}

type Row = [daysAgo: number, brand: string, value: number, status: string, more?: Partial<Redemption>]

/** Newest first, all from the balance. */
const redemptions: Row[] = [
  [0.01, 'SALTANDOLIVE', 20, 'PENDING', { course: { looks: 0, outcome: 'PROCESSED' } }],
  [0.1, 'TRAILHEAD', 25, 'PENDING', { course: { looks: 1, outcome: 'FAILED' } }],
  [1, 'VENMO-REDEEM', 40, 'REQUESTED', { receiver: 'ana-silva' }],
  [4, 'REWARD-PASS-OPEN-LOOP-MASTERCARD-US', 50, 'PROCESSED'],
  [9, 'AMAZON', 30, 'PROCESSED'],
  [13, 'RIDUVER', 35, 'PROCESSED'],
  [16, 'PAYPAL-REDEEM', 25, 'FAILED'],
  [17, 'WISHVALE-GIVES', 10, 'PROCESSED'],
  [20, 'BLUEBIRD', 30, 'PROCESSED', { processor: 'CASHSTAR' }],
  [22, 'VENMO-REDEEM', 25, 'PROCESSED', { receiver: '18315550142' }],
  [24, 'INACTIVITY-FEE', 2, 'PROCESSED'],
]

/** Gifts and redemptions in every possible state. */
export function addSamples(couple: Couple): void {
  const [membership] = give(couple, {
    name: 'Cousin Theo',
    email: mailbox('Cousin Theo'),
    message: 'So that the parcels for the new flat come free.',
    payment: WALLET,
    items: [{ item: null, price: 45, name: 'Amazon Prime, 3 Months', brand: 'AMAZON_PRIME' }],
    minutesAgo: 8 * DAY,
  })
  if (membership) membership.parcel.opened = true
  addNotes(couple, 'Lucas Meyer')
  for (const { gives, ...giving } of gifts) {
    const items = gives.map(([name, price, number]) => {
      const item = couple.registry.items.find((one) => one.name === name) ?? null
      return { item, price, number }
    })
    give(couple, { ...giving, email: mailbox(giving.name), items })
  }
  const earlier = couple.gifts.redemptions
  const lastId = Math.max(...earlier.map(({ id }) => id))
  earlier.unshift(
    ...redemptions.map(([days, brand, redemption_value, status, more], index) => ({
      ...more,
      id: lastId + redemptions.length - index,
      brand,
      redemption_value,
      status,
      date: Math.floor(Date.now() / 1000 - days * 86_400),
      course: more?.course && { ...more.course },
    })),
  )
}
