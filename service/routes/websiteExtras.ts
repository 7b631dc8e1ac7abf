/*
 * Serves each export of the designs module as a catalogue, and the listed parts of `websiteExtras`
 * as the couple's own records.
 */
import * as designs from '../records/designs'
import type { ServiceApp } from '../service'
import { catalogue, ownRecord } from './answers'

const own = ['site_theme', 'assistant', 'bridge_thread', 'guest_book', 'registrylinks', 'cart'] as const

export function websiteExtraRoutes(app: ServiceApp): void {
  // Another export of that module gets its route without a change here.
  for (const [name, list] of Object.entries(designs)) catalogue(app, name, () => ({ [name]: list }))
  for (const name of own) ownRecord(app, name, ({ websiteExtras }) => ({ [name]: websiteExtras[name] }))
}
