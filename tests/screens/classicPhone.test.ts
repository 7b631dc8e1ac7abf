/*
 * Opens the same classic screens in the phone layout, one journey per area.
 */
import { journey } from '@tests/browser/journey'
import { classicHashes } from './classicHashes'
import { visitClassic } from './visits'

for (const { area, couple, hashes } of classicHashes) {
  journey(`${area} on a phone`, ({ phone }) => visitClassic(phone, couple, hashes))
}
