/*
 * Opens the registry app's screens on a phone, with one journey per area.
 */
import { journey } from '@tests/browser/journey'
import { registryPaths } from './registryPaths'
import { visitRegistryApp } from './visits'

for (const [area, paths] of Object.entries(registryPaths)) {
  journey(`${area} on a phone`, ({ phone }) => visitRegistryApp(phone, paths))
}
