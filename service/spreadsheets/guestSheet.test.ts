/*
 * Checks that guest lists survive the way in and the way out. File content runs through
 * `readSheet`, `fromHeads` and `guestsInSheet`, as one chain, and the resulting guests are
 * compared with the expected ones. Sheets made by the download writers are fed back into that
 * chain or read as plain text. The last test requests the export from a complete service, so the
 * session check is covered too.
 */
import { Hono } from 'hono'
import { expect, it } from 'vitest'
import { fromHeads, guestsInSheet, guestTemplate, unreadColumns } from './guestSheet'
import { createService } from '../service'
import { csvDownload, readSheet, XLSX, xlsxDownload, type Sheet } from './spreadsheet'

/**
 * The type alone decides how the bytes are parsed: as a workbook for `XLSX`, otherwise as CSV.
 */
const guestsIn = async (content: BlobPart, type = 'text/csv') =>
  guestsInSheet(fromHeads(await readSheet(new File([content], 'guests', { type }))))

/**
 * The writers build their response from a Hono context, so a throwaway app with one route supplies
 * it.
 */
const download = async (write: typeof csvDownload | typeof xlsxDownload, sheet: Sheet) =>
  new Hono().get('/', (context) => write(context, 'file', sheet)).request('/')

// Zip codes show how the columns interact: 2134 without a country counts as US and becomes 02134,
// but with DK it stays 2134. In the list with "Guest,Guest", both cells mean the same field, so
// that row has one known field, not the two that a heading row needs, and stays a guest.
it.each<[string, BlobPart, object[]]>([
  [
    'accents, quotes and empty lines',
    '\uFEFFFirst Name,Last Name,Address1\r\n\r\nZoë,"Núñez, ""Jr.""","1 Mill Road\nBack door"\r\n,,\r\nBo "B",,\r\n',
    [{ fname: 'Zoë', lname: 'Núñez, "Jr."', address1: '1 Mill Road\nBack door' }, { fname: 'Bo "B"' }],
  ],
  [
    'semicolons, and heads written another way',
    'first name;Notes;EMAIL\nAda;likes, fish;ada@example.com\n;only a note;',
    [{ fname: 'Ada', email: 'ada@example.com' }],
  ],
  [
    'a country by name and a state by code',
    'Country Code,State\nUnited States,OR\nAtlantis,Deep',
    [
      { country_code: 'US', state: 'Oregon' },
      { country_code: 'Atlantis', state: 'Deep' },
    ],
  ],
  [
    'whole names in one column, and zip codes without their zeros',
    'Name,Email,Phone,Zip,Country\nMary Ann Reed,mary@example.com,5035550142,2134,\nCher,,,601-1234,US\nBo Holm,,,2134,DK',
    [
      { fname: 'Mary Ann', lname: 'Reed', email: 'mary@example.com', phone: '5035550142', zip_code: '02134' },
      { fname: 'Cher', zip_code: '00601-1234', country_code: 'US' },
      { fname: 'Bo', lname: 'Holm', zip_code: '2134', country_code: 'DK' },
    ],
  ],
  [
    'the heads of another country',
    'Name; Surname; Mobile; Email; Street; Town; Postcode; Country\nMary Ann;Reed;0117 496;m@example.com;1 Mill Road;Bristol;BS1 4ST;United Kingdom',
    [
      {
        fname: 'Mary Ann',
        lname: 'Reed',
        phone: '0117 496',
        email: 'm@example.com',
        address1: '1 Mill Road',
        city: 'Bristol',
        zip_code: 'BS1 4ST',
        country_code: 'GB',
      },
    ],
  ],
  [
    'a space after each comma, and semicolons in the cells',
    'First Name, Last Name, Address1\nAda, Reed, 1 Mill Road;Back door\nBo, "Holm;Ek", 2 Mill Road',
    [
      { fname: 'Ada', lname: 'Reed', address1: '1 Mill Road;Back door' },
      { fname: 'Bo', lname: 'Holm;Ek', address1: '2 Mill Road' },
    ],
  ],
  ['the encoding of Windows', Uint8Array.from(Buffer.from('City\nZürich', 'latin1')), [{ city: 'Zürich' }]],
  [
    'a title above the heads',
    'Guests of Ada, Bo and Cy;;\n\nName;Home address;City\nAda Reed;1 Mill Road;Bath',
    [{ fname: 'Ada', lname: 'Reed', address1: '1 Mill Road', city: 'Bath' }],
  ],
  [
    'the name of a column among the guests',
    'Name,Kind\nAda,\nGuest,Guest',
    [{ fname: 'Ada' }, { fname: 'Guest' }],
  ],
  ['no known column', 'Nom,Type\nAda,Guest', []],
])('reads a guest list with %s', async (_, content, guests) => {
  // `toEqual` ignores undefined properties, which matters here: `withKnownPlaces` sets
  // `country_code` and `state` even for a line that has neither.
  expect(await guestsIn(content)).toEqual(guests)
})

it('names the columns that it does not know, unless they are empty', () => {
  // Only "Diet" meets every condition: "Party" is the export's own column, "Notes" has no values,
  // and the last column has no heading.
  const sheet = [
    ['First Name', 'Diet', 'Party', 'Notes', ''],
    ['Ada', 'vegan', '2', '', 'x'],
  ]
  expect(unreadColumns(sheet)).toEqual(['Diet'])
})

it('reads a filled-in workbook, and nobody from a broken one', async () => {
  const workbook = await download(xlsxDownload, [...guestTemplate, ['Dr.', 'Zoë', 'Reed', 5035550142]])
  expect(await guestsIn(await workbook.arrayBuffer(), XLSX)).toEqual([
    { title: 'Dr.', fname: 'Zoë', lname: 'Reed', phone: '5035550142' },
  ])
  // These 14 bytes are shorter than the 22-byte end record of a ZIP file, so reading the directory
  // throws, and `readSheet` turns that into an empty list.
  expect(await guestsIn('First Name\nAda', XLSX)).toEqual([])
})

it('does not unpack a small workbook with a huge sheet', async () => {
  // One cell of 40 MiB exceeds the limit of 30 MiB for unpacked data, yet repeated letters
  // compress to almost nothing.
  const workbook = await download(xlsxDownload, [['First Name'], ['A'.repeat(40 * 1024 * 1024)]])
  const bytes = await workbook.arrayBuffer()
  expect(bytes.byteLength).toBeLessThan(1024 * 1024)
  expect(await guestsIn(bytes, XLSX)).toEqual([])
})

it('writes no cells that a spreadsheet program would run as formulas', async () => {
  // A plus sign followed only by digits and spaces is a phone number and stays as it is, while the
  // letters in "-2+cmd" earn it an apostrophe.
  const file = await download(csvDownload, [['=1+1', '+44 117 496', '-2+cmd', 'a "b", c', null]])
  expect(await file.text()).toContain(`'=1+1,+44 117 496,'-2+cmd,"a ""b"", c",\r\n`)
})

it('exports the whole list to a browser that is signed in, and leads any other to the log-in', async () => {
  const service = createService()
  const open = (cookie: string) => {
    const address = 'http://localhost/users/resources/rsvp-contacts/export-guest-list'
    const request = new Request(address, { headers: { Accept: 'text/html' } })
    // A request is not made with cookies: only the browser may add them.
    request.headers.set('Cookie', cookie)
    return service.fetch(request)
  }
  // `Accept: text/html` gets a redirect instead of a 401, and `fetch` on the service returns it
  // without following it.
  expect((await open('')).headers.get('location')).toBe('/login')
  const file = await open(`wv_session=${service.signIn().token}`)
  const listed = service.couple.guests.groups.flatMap(({ guests }) => guests)
  const exported = await guestsIn(await file.arrayBuffer())
  // The import leaves out empty cells, hence `?? null` to match the records. Order counts as well.
  expect(exported.map(({ fname }) => fname ?? null)).toEqual(listed.map(({ fname }) => fname))
})
