/*
 * Builds the addresses of the printable files, opens PDFs and reports shares. Addresses are made
 * by fileAddress, for QR codes as well as PDFs; reporting is a separate call, so opening a file
 * reports nothing by itself.
 */
import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { onMainSite } from '../../addresses/screens'
import { windowOpen } from '../../common/links/open'

type Query = Record<string, string | number | null | undefined>

/**
 * The first name goes to product analytics, the second to the tag manager.
 */
const reports = {
  qrCode: ['print cards - QR code', 'print-cards-qr-code'],
  registryCards: ['print cards - Custom Registry Cards', 'print-cards-custom-registry-cards'],
  saveTheDate: ['print cards - Save The Date', 'print-cards-save-the-date'],
} as const

/** Missing choices are sent as "null". */
function fileAddress(name: string, query: Query): string {
  // Only null and undefined become "null"; a 0, as in addQrCode=0, is kept.
  const fields = Object.entries(query).map(([field, value]) => [field, String(value ?? null)])
  return onMainSite(`/users/resources/${name}?${new URLSearchParams(fields)}`)
}

/**
 * Without a user id the address is empty.
 */
export const qrCodeAddress = (of: 'registry' | 'rsvp', userId: number | null) =>
  userId ? fileAddress(`get-${of}-qr-code`, { user_id: userId }) : ''

export function reportShare(what: keyof typeof reports): void {
  const [Method, method] = reports[what]
  productAnalytics.track('Shared', { Method })
  tagManagerQueue.push({ event: 'shared', method })
}

/** The server creates the file, which opens outside the app. */
export const openPdf = (name: string, query: Query) => windowOpen(fileAddress(name, query))
