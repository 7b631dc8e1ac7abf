import { journey } from '@tests/browser/journey'
import { mockResponse } from '@tests/browser/serviceControl'
import { classicHashes } from './classicHashes'
import { registryPaths } from './registryPaths'
import { visitClassic, visitRegistryApp } from './visits'

/** The real server differs from the mock server in details, and no screen may fail because of them. */
const ODD = { path: '*', odd: true }

for (const [area, paths] of Object.entries(registryPaths)) {
  journey(`${area} with odd responses`, async ({ phone }) => {
    await mockResponse(phone, ODD)
    await visitRegistryApp(phone, paths)
  })
}

for (const { area, couple, hashes } of classicHashes) {
  journey(`${area} with odd responses`, async ({ phone }) => {
    await mockResponse(phone, ODD)
    await visitClassic(phone, couple, hashes)
  })
}
