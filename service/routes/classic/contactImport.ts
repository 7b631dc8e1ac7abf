/*
 * Imitates the import of contacts from an external address book. The sign-in page leads to
 * /GoogleImport, whose script hands the sample contacts to the window that opened it. That window
 * can then post the contacts to /SendInfo/importcontactsgoogle, which checks them and adds them to
 * the couple's contact book.
 */
import { html, raw } from 'hono/html'
import type { ServiceApp } from '../../app'
import { isEmailAddress } from '../../records/account'
import { classicContacts } from '../../records/classic/classicSharing'
import { addContact } from '../../records/contactBook'
import { page } from '../publicPages'
import { originOf } from '../webForm'

/** A sample external address book. One entry has no name. */
const outsideContacts = [
  { name: 'Ada Marsh', email: 'ada.marsh@example.com' },
  { name: '', email: 'bakery.downstairs@example.com' },
  { name: 'Joon <Joonie> Park', email: 'joon.park@example.com' },
  { name: 'Grandma Rosa', email: 'rosa@example.com' },
  { name: 'Theo Lindqvist', email: 'theo.lindqvist@example.com' },
]

/** Simulates the sign-in to an external address book and the import. */
export function contactImportRoutes(app: ServiceApp): void {
  app.get('/local-service/contacts-sign-in', async (context) => {
    const back = `${originOf(context)}/GoogleImport`
    // Redirects to this page only, whatever the request contains.
    if (context.req.query('redirect_uri') !== back) return context.text('Unknown address to return to.', 400)
    const form = await html`<form action="${back}"><button name="code" value="local">Allow</button></form>`
    const text = 'Wishvale would like to read your contacts.'
    return context.html(page('Your Contacts', text, 'city-contacts', String(form)))
  })

  app.get('/GoogleImport', (context) => {
    const contacts = JSON.stringify(outsideContacts).replaceAll('<', '\\u003c')
    // Without an opener there is nobody to hand the contacts to, so the window stays open with its
    // text.
    const script = `var contacts = ${contacts}; if (window.opener) { opener.googleImportCallback(contacts); close() }`
    return context.html(
      html`<!doctype html>
        <title>Your Contacts</title>
        <p>Your contacts are on their way.</p>
        ${raw(`<script>${script}</script>`)}`,
    )
  })

  app.post('/SendInfo/importcontactsgoogle', async (context) => {
    const { couple } = context.var
    const fields = Object.entries(await context.req.parseBody())
    // Picks out the fields named like "contacts[0][email]"; the number ties each to its
    // "contacts[0][name]".
    const emails = fields.filter(([name]) => /^contacts\[\d+\]\[email\]$/.test(name))
    // All addresses are checked before the first is added, so one wrong address means that none is
    // imported.
    if (!emails.every(([, email]) => isEmailAddress(email)))
      return context.text('An e-mail address is wrong.')
    for (const [name, email] of emails) {
      // A contact without a name field is added with an empty name.
      const fullName = fields.find(([other]) => other === name.replace('[email]', '[name]'))?.[1]
      addContact(couple.guests.contactBook, String(email), String(fullName ?? ''))
    }
    return context.json(classicContacts(couple))
  })
}
