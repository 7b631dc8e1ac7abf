/*
 * Sends cart changes to both product analytics and the tag manager; the gift report builds on the
 * general one, so both receive every added gift.
 */
import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'

export const NO_OPEN_END = { 'Open End': 'No', 'Eligible For Open End': 'No' }

export function reportCartChange(type: string, event: string, properties: Record<string, unknown>): void {
  productAnalytics.track(event, properties)
  tagManagerQueue.push({ event: 'cart_updated', type })
}

export const reportGiftAdded = (properties: Record<string, unknown>) =>
  reportCartChange('gift-added', 'Giver - Gift Added to Cart', properties)
