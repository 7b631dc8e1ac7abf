import { settings } from '@/platform/settings'
import { app } from '../../../common/appContext'
import { PAYPAL_CP } from '../../../store/paypal_cp_settings'

const WIDTH = 480

let payPalWindow: Window | null = null

function base(): string {
  const named = settings.payPalWindowBase
  return named === 'same-origin' ? location.origin : named || `https://${location.hostname}`
}

function features(): string {
  if (app.isMobile) return ''
  const height = Math.min(innerHeight, 700)
  return `width=${WIDTH},height=${height},left=${(innerWidth - WIDTH) / 2},top=${(outerHeight - height) / 2}`
}

/** Opens the popup for linking a PayPal account on the web site. Returns `undefined` if the browser blocks it. */
export function showPayPalWindow(): Window | null {
  if (payPalWindow && !payPalWindow.closed) payPalWindow.focus()
  else payPalWindow = window.open(`${base()}${PAYPAL_CP}/load-referral`, 'PayPalCPFrame', features())
  return payPalWindow
}
