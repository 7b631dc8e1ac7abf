import type { ServiceApp } from '../../app'
import { collectorRoutes } from './collector'
import { guestListFiles, guestListRoutes } from './list'
import { messageRoutes } from './messages'
import { rsvpRoutes } from './rsvp'
import { rsvpFiles } from './rsvpFiles'

/** Files are opened in a browser, which sends no token: they belong to the couple of its cookie, else to Ana & Ben. */
export function guestFileRoutes(app: ServiceApp): void {
  guestListFiles(app)
  rsvpFiles(app)
}

export function guestRoutes(app: ServiceApp): void {
  guestListRoutes(app)
  rsvpRoutes(app)
  messageRoutes(app)
  collectorRoutes(app)
}
