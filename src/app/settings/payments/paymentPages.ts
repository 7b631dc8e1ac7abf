import type { Router } from 'vue-router'
import { PAYMENT_TYPE_PAYPAL } from '@/shell/appConstants'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'

export const EDIT_PAYMENTS = '/edit/payments'

/** Opens the page for setting up a payment type. The route has the type's name; the older PayPal type has no page. */
export async function openPageOf(type: string, router: Router): Promise<void> {
  if (type === PAYMENT_TYPE_PAYPAL) goTo(classicScreen('edit/payments/paypal'))
  else await router.push({ name: type })
}
