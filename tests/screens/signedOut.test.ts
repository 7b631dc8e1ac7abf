/*
 * Opens the start page, a website and the steps of two sign-ups without signing in, with the
 * sign-ups' answers stored beforehand. Each address must still be in the URL once its screen is
 * there, so being sent to another step fails.
 */
import { expect } from 'vitest'
import { journey } from '@tests/browser/journey'
import { signupAnswers } from '@tests/support/signupAnswers'
import { visitPages } from './visits'

/** Answers for all steps of both sign-ups. */
const answers = {
  ...signupAnswers,
  event_types: ['honeymoon'],
  location: 'Lisbon',
  destination: 'Lisbon',
  departure_date: '2027-06-20',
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
    // Storage belongs to an origin, so a page of the site has to be open before this.
    await desktop.evaluate((given) => localStorage.setItem('SignupData', JSON.stringify(given)), answers)
    for (const address of pages) {
      await visitPages(desktop, [address])
      expect(desktop.url()).toContain(address)
    }
  })
}
