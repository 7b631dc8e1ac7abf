import type { ServiceApp } from '../../../app'
import { anyStoreRoutes } from './anyStore'
import { linkRoutes } from './links'
import { textRoutes } from './texts'
import { weddingDetailRoutes } from './weddingDay'

/** The classic pages' changes of the texts on the couple's page. */
export function classicContentRoutes(app: ServiceApp): void {
  textRoutes(app)
  anyStoreRoutes(app)
  linkRoutes(app)
  weddingDetailRoutes(app)
}
