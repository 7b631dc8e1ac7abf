import type { Couples } from '../../couples'
import { qrPng } from '../../pictures/qrCode'
import type { Couple } from '../../records/couple'
import { rsvpPath } from '../../records/rsvp'
import type { ServiceApp } from '../../app'
import { notFound } from '../answers'
import { originOf } from '../webForm'

/** The URL of each QR code; `undefined` if the page has no URL. */
const targets: Record<string, (couple: Couple) => string | null> = {
  registry: ({ user }) => user.path && `/site/${user.path}`,
  rsvp: rsvpPath,
}

/** The codes contain public URLs only, and are opened in a browser without a session. */
export function qrCodeRoutes(app: ServiceApp, couples: Couples): void {
  for (const [name, pathOf] of Object.entries(targets)) {
    app.get(`/users/resources/get-${name}-qr-code`, async (context) => {
      const couple = couples.find(
        ({ id, isClosed }) => !isClosed && String(id) === context.req.query('user_id'),
      )
      const path = couple && pathOf(couple)
      if (!path) return notFound(context)
      return context.body(await qrPng(originOf(context) + path), 200, {
        'Content-Type': 'image/png',
        'Content-Disposition': `inline; filename="${name}-qr-code.png"`,
      })
    })
  }
}
