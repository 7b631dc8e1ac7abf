import { goTo as openAddress } from '@/shell/pages'
import { router } from './router'

/** Values that a screen stores for the next one, which removes them. */
export const flash: {
  backURL?: string
  AddImageError?: string
  scrollToComments?: boolean
  hasNewUpdate?: boolean
  revealCode?: unknown
  selectedRedemption?: unknown
} = {}

export function setBackURL(address: string): void {
  flash.backURL = address
}

function open(address: string, go: (hash: string) => unknown): void {
  const target = address.replace(/^#/, '')
  if (/^(http|\/)/i.test(target)) openAddress(target)
  else go(target)
}

/** Opens a hash or a URL. `goBack` then returns here. */
export function goTo(address: string, noBack = false): void {
  if (!address) return
  if (!noBack) setBackURL(`#${router.hash}`)
  open(address, router.gotoHash)
}

export function goBack(fallback?: () => void): void {
  const { backURL } = flash
  if (!backURL) return fallback?.()
  // If the couple stays because of unsaved changes, the stored hash is still needed.
  const forget = () => void (flash.backURL = undefined)
  open(backURL, (hash) => router.replaceHash(hash, forget))
}
