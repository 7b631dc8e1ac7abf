/*
 * Follows one pledge through the downloaded CSV file, by changing its date and its revealed flag
 * between downloads.
 */
import { expect, it } from 'vitest'
import { CASH } from '../../records/money/gifts'
import { give } from '../../records/money/giving'
import { createService } from '../../service'
import { readSheet } from '../../spreadsheets/spreadsheet'

it('the CSV file shows a pledge as the app does: after an hour, and as a surprise until it is revealed', async () => {
  const service = createService()
  const { couple } = service
  const headers = { Authorization: `Bearer ${service.signIn().token}` }
  const [pledge] = give(couple, {
    name: 'Kai',
    payment: CASH,
    items: [{ item: couple.registry.items[0]!, price: 55 }],
  })
  // Undefined as long as the file has no row for the pledge, which is the case right after it is
  // given.
  const rowOfPledge = async () => {
    const file = await service.fetch(new Request('http://wishvale.test/users/get-gifts/csv', { headers }))
    const rows = await readSheet(new File([await file.text()], 'gifts.csv'))
    return rows.find((row) => row.includes('Kai'))?.join(' ')
  }
  expect(await rowOfPledge()).toBeUndefined()
  pledge!.purchased = '2026-01-05T12:00:00Z'
  // The columns after "A surprise" are empty, so only white space may follow it: no quantity,
  // amount or message.
  expect(await rowOfPledge()).toMatch(/Kai .*A surprise\s*$/)
  pledge!.parcel.revealed = true
  expect(await rowOfPledge()).toContain('55.00')
})
