/*
 * Holds the questions and answers about payments in two lists, one for setting up payments and one
 * for the prepaid card. Both lists pass through the same helper, which turns pairs of texts into
 * numbered entries.
 */
import type { Faq, FaqLists } from '@/shell/records/payments'

/**
 * Ids come from the position and start at 1 in each list, so the same id occurs in both. Moving a
 * question changes its id.
 */
const numbered = (entries: [question: string, answer: string][]): Faq[] =>
  entries.map(([question, answer], index) => ({ id: index + 1, question, answer }))

/**
 * Some answers contain HTML, so they have to be rendered as markup. The data-event attribute names
 * the event for a link whose href leads nowhere by itself.
 */
export const faqs: FaqLists = {
  setup_payments: numbered([
    [
      'What can we do with the money in our Wishvale Wallet?',
      'Take out some or all of it whenever you like: as a gift card from one of our <a href="#" data-event="open_brand_modal">popular brands</a>, or as a transfer to your PayPal or Venmo account.',
    ],
    [
      'How long do bank deposits take?',
      'Couples in the United States see a gift on their account after <strong>2 to 5 business days</strong>, elsewhere it takes about 5 business days.',
    ],
    [
      'Can we change our mind later?',
      'Yes. A change counts for future gifts only; what you have already received stays where it is.',
    ],
    [
      'Who pays the card fees?',
      'With the Wishvale Wallet nobody does. With the other options the fee on the card is taken off each gift.',
    ],
  ]),
  prepaid_mastercard: numbered([
    [
      'What is a virtual prepaid card?',
      'A card number for paying online. It arrives by e-mail, usually within minutes, and needs no credit check.',
    ],
    [
      'Where can we use it?',
      'Wherever debit cards are accepted online. It cannot be used for cash or for subscriptions.',
    ],
    [
      'Does it expire?',
      'The card is valid for six months. The day is printed on it. <strong>Use the whole amount before then.</strong>',
    ],
    [
      'Can we add more money to the same card?',
      'No. Each time you take money out of your wallet you get a new card.',
    ],
  ]),
}
