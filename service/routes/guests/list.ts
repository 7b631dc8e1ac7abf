/*
 * Connects the guest list to the app: reading it, changing it, importing a spreadsheet and
 * downloading files. The changes themselves are made elsewhere; the routes pass on the fields and
 * turn errors into status codes. Successful changes and imports answer with the complete list, so
 * the app can replace its copy.
 */
import { AlreadyAnswered, changeGuestList, guestListChanges, importGuests } from './guestList'
import {
  fromHeads,
  guestSheet,
  guestsInSheet,
  guestTemplate,
  unreadColumns,
} from '../../spreadsheets/guestSheet'
import { countries } from '../../records/catalogues/countries'
import { countryOf } from '../../records/facts'
import { titles, type Guests } from '../../records/guests'
import type { ServiceApp } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { csvDownload, readSheet, xlsxDownload } from '../../spreadsheets/spreadsheet'
import { catalogue, fieldsOf, ownRecord, refuse } from '../answers'

/**
 * The number is also written out in the message below, so both must change together.
 */
const MAX_ROWS = 5000
const TOO_LONG = 'The file has more than 5,000 rows. Please split it into several files.'
const NO_NAMES =
  'No names of guests were found in the file. Its first row needs the headings “First Name” and “Last Name”, or “Name”.'

const listReply = ({ groups }: Guests) => ({ data: { rsvp_guest_groups: groups } })

export function guestListRoutes(app: ServiceApp): void {
  catalogue(app, 'countries', () => ({ countries }))
  ownRecord(app, 'rsvp_contacts', ({ guests }) => ({ rsvp_guest_groups: guests.groups, titles }))

  // One route per change, with the name of the change as the last part of its path.
  for (const change of guestListChanges) {
    app.post(
      `/users/resources/rsvp-contacts/${change}`,
      storesEachField('is_main_guest'),
      async (context) => {
        const { guests } = context.var.couple
        try {
          changeGuestList(guests, change, await fieldsOf(context))
        } catch (error) {
          if (error instanceof AlreadyAnswered)
            return context.json({ message: 'The party has already answered.' }, 406)
          if (error instanceof RangeError) return context.json({ message: error.message }, 404)
          // Other errors are not the user's doing and must not look like a missing guest.
          throw error
        }
        return context.json(listReply(guests))
      },
    )
  }

  app.post('/users/resources/rsvp-contacts/upload-guests-bulk', async (context) => {
    const { couple } = context.var
    const { guests } = couple
    const { csv } = await fieldsOf(context)
    // Without an uploaded file the sheet is treated as having no rows.
    const sheet = fromHeads(csv instanceof File ? await readSheet(csv) : [])
    // Exactly 5,000 rows still pass. Both refusals come before importGuests, so a refused file
    // leaves the list unchanged.
    if (sheet.length > MAX_ROWS) return refuse(context, { csv: [TOO_LONG] })
    const lines = guestsInSheet(sheet, countryOf(couple))
    // If no row has a name, the column with the names was not recognised.
    if (!lines.some(({ fname, lname }) => fname || lname)) return refuse(context, { csv: [NO_NAMES] })
    const already_listed = importGuests(guests, lines)
    const { data } = listReply(guests)
    // Tells the app how many rows were skipped and which columns were not understood, since
    // neither stops the import.
    return context.json({ data: { ...data, already_listed, unread_columns: unreadColumns(sheet) } })
  })
}

export function guestListFiles(app: ServiceApp): void {
  app.get('/users/resources/rsvp-contacts/export-guest-list', (context) =>
    csvDownload(context, 'Guest_List.csv', guestSheet(context.var.couple.guests.groups)),
  )
  // Both templates are made from the same guestTemplate, so their contents cannot drift apart.
  app.get('/assets/guests/Guest_Csv_Template.csv', (context) =>
    csvDownload(context, 'Guest_Csv_Template.csv', guestTemplate),
  )
  app.get('/assets/guests/Guest_Excel_Template.xlsx', (context) =>
    xlsxDownload(context, 'Guest_Excel_Template.xlsx', guestTemplate),
  )
}
