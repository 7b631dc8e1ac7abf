/** This text in an answer becomes a link that opens the list of brands. */
export const BRANDS_LINK = 'popular brands'

/**
 * One entry of an option's FAQ. The answers spell out the text of BRANDS_LINK by hand, so a change
 * to that constant has to be repeated in them or they lose their link.
 */
export interface Question {
  question: string
  answer: string
}

/**
 * The order matters: `bankAbroadFaq` reuses the first two entries, so these must stay true outside
 * the US and must not mention a US fee or gift cards. The fee of 3.5% plus $0.59 is also written
 * in the bank account option in options.ts, and both have to be changed together.
 */
export const bankAccountFaq: Question[] = [
  {
    question: 'How long does it take to get my funds?',
    answer: 'Funds reach your bank account 2 to 5 business days after your guest’s gift.',
  },
  {
    question: 'How does the bank account option work?',
    answer: 'Confirm your e-mail address, then add your bank details. Gifts are deposited from then on.',
  },
  {
    question: 'Who should choose it?',
    answer: 'Couples who want cash in the bank and don’t mind a fee of 3.5% plus $0.59 per transaction.',
  },
  {
    question: 'Why is there a fee?',
    answer:
      'Card companies and banks charge for moving money: about $3 to $4 per $100 gift. You can ask your guests to cover it by raising the prices of your items a little.',
  },
  {
    question: 'Can we get gift cards as well?',
    answer: 'Yes, from nearly 200 brands. Have a look at the popular brands.',
  },
]

/** Outside the US the fee differs, and there are no gift cards. */
export const bankAbroadFaq = (fee: string): Question[] => [
  ...bankAccountFaq.slice(0, 2),
  {
    question: 'Why is there a fee?',
    answer: `Card companies and banks charge for moving money${fee && `: ${fee} per gift`}.`,
  },
]

/**
 * For couples who can be offered neither PayPal nor bank deposits, so it says nothing about online
 * payments or fees.
 */
export const inPersonFaq: Question[] = [
  {
    question: 'How do we get our gifts?',
    answer: 'In cash, by check or in a way of your own. Say which in your payment settings.',
  },
]

/**
 * Each of these answers contains the link text, so the list of brands can be opened from whichever
 * question the couple reads.
 */
export const giftCardFaq: Question[] = [
  {
    question: 'How long does it take to get my funds?',
    answer: 'No time at all: a gift is in your balance at once, ready for any of the popular brands.',
  },
  {
    question: 'What is the Wishvale Gift Card balance?',
    answer:
      'Your gifts, collected without any fee. Redeem them with nearly 200 popular brands whenever you like. The balance can never be turned into cash.',
  },
  {
    question: 'How does it work?',
    answer:
      'Your guests give, your balance grows. When you are ready, choose from the popular brands and the gift card arrives by e-mail.',
  },
  {
    question: 'Who should choose it?',
    answer:
      'Couples who want to keep every penny and will spend it on travel, dining or their home with popular brands.',
  },
  {
    question: 'Can we have gift cards and cash?',
    answer:
      'Yes: choose PayPal or a bank account, and put gift cards of popular brands on your registry beside your other wishes.',
  },
]

/**
 * With the fee "2.9% + £0.30" the third answer ends in "PayPal’s fee of 2.9% + £0.30." With an
 * empty fee that part is dropped and the sentence ends in "PayPal’s fee."
 */
export const payPalFaq = (fee: string): Question[] => [
  {
    question: 'How long does it take to get my funds?',
    answer: 'They are in your PayPal account at once.',
  },
  {
    question: 'How does the PayPal option work?',
    answer:
      'Your guests pay by Venmo, PayPal, credit or debit card, and the money goes straight into your PayPal account.',
  },
  {
    question: 'Who should choose it?',
    answer: `Couples who want cash right away and don’t mind PayPal’s fee${fee && ` of ${fee}`}.`,
  },
  {
    question: 'Why is there a fee?',
    answer: 'PayPal charges it for handling your guests’ payments.',
  },
]
