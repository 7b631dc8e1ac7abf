import type { ServiceApp } from '../../../app'
import { anyStoreRoutes } from './anyStore'
import { linkRoutes } from './links'
import { textRoutes } from './texts'
import { weddingDetailRoutes } from './weddingDay'

/** What the couple's page tells its guests, as the classic pages save it. */
export function classicContentRoutes(app: ServiceApp): void {
  textRoutes(app)
  anyStoreRoutes(app)
  linkRoutes(app)
  weddingDetailRoutes(app)
}
