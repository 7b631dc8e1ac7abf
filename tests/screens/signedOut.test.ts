import { expect } from 'vitest'
import { journey } from '@tests/browser/journey'
import { visitPages } from './visits'

/** Answers for all steps of both sign-ups. */
const signupAnswers = {
  selected_occasion: 'marriage',
  event_types: ['honeymoon'],
  fname: 'Mia',
  lname: 'Berg',
  partner_fname: 'Leo',
  partner_lname: 'Lind',
  event_date: '2027-06-12',
  location: 'Lisbon',
  destination: 'Lisbon',
  departure_date: '2027-06-20',
  country: 'US',
  currency: 'USD',
  legal_first_name: 'Mia',
  legal_last_name: 'Berg',
}

const steps = (page: string, names: string[]) => names.map((name) => `${page}.html#/${name}`)

const addresses = {
  'start page and website': ['index.html', 'index.html?signin=1', 'site/anaandben'],
  'sign-up': steps('signup-wizard', ['type', 'couple', 'date-location', 'destination', 'payment', 'email']),
  'older sign-up': steps('signup', [
    ...['congratulations', 'couple', 'date', 'type', 'destination', 'currency', 'email'],
  ]),
}

for (const [area, pages] of Object.entries(addresses)) {
  journey(area, async ({ desktop }) => {
    await desktop.goto('/index.html')
    await desktop.evaluate(
      (answers) => localStorage.setItem('SignupData', JSON.stringify(answers)),
      signupAnswers,
    )
    for (const address of pages) {
      await visitPages(desktop, [address])
      expect(desktop.url()).toContain(address)
    }
  })
}
