/*
 * Opens the classic screens in the desktop layout, with one journey per area.
 */
import { journey } from '@tests/browser/journey'
import { classicHashes } from './classicHashes'
import { visitClassic } from './visits'

for (const { area, couple, hashes } of classicHashes) {
  journey(`${area} on a desktop`, ({ desktop }) => visitClassic(desktop, couple, hashes))
}
