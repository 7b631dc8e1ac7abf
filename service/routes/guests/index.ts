/*
 * Registers the routes for the guest list, RSVP, messages and collector in one call; the
 * collector's public page is registered separately.
 */
import type { ServiceApp } from '../../app'
import { collectorRoutes } from './collector'
import { guestListFiles, guestListRoutes } from './list'
import { messageRoutes } from './messages'
import { rsvpRoutes } from './rsvp'
import { rsvpFiles } from './rsvpFiles'

export function guestRoutes(app: ServiceApp): void {
  guestListRoutes(app)
  guestListFiles(app)
  rsvpRoutes(app)
  rsvpFiles(app)
  messageRoutes(app)
  collectorRoutes(app)
}
