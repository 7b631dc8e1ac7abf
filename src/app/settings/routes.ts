import type { RouteMeta } from 'vue-router'
import {
  PAYMENT_TYPE_BALANCE,
  PAYMENT_TYPE_OFFLINE,
  PAYMENT_TYPE_PAYPAL_CP,
  PAYMENT_TYPE_STRIPE,
} from '@/shell/appConstants'
import { editTab, screen } from '../common/routing/screen'

const underContact: RouteMeta = { ...editTab, menuItemName: 'contact' }
const underPayments: RouteMeta = { ...editTab, menuItemName: 'payments' }
const alone: RouteMeta = { layout: 'none' }

/** Older links use another prefix for these paths. */
const editOrSettings = (path: string): [string, string] => [`/edit/${path}`, `/settings/${path}`]

export const settingsRoutes = [
  screen(
    ['/edit/contact-information', '/edit/contact'],
    'ContactInformation',
    editTab,
    () => import('./contact/ContactInformation.vue'),
  ),
  screen(
    ['/edit/contact/closeaccount', '/edit/contact/close-account'],
    'Close Account',
    underContact,
    () => import('./closing/CloseAccountPage.vue'),
  ),
  screen(
    editOrSettings('contact/notification-prefs'),
    'contact',
    underContact,
    () => import('./contact/NotificationPreferences.vue'),
  ),
  screen(editOrSettings('yournames'), 'Your Names', editTab, () => import('./YourNames.vue')),
  screen(
    ['/edit/privacy-settings', '/edit/guestsettings'],
    'PrivacySettings',
    editTab,
    () => import('./privacy/PrivacySettings.vue'),
  ),
  screen(
    '/edit/twofactor',
    'Two Factor Authentication',
    editTab,
    () => import('./twoFactor/TwoFactorAuthentication.vue'),
  ),
  screen('/edit/regtype', 'Registry Offers', editTab, () => import('./RegistryOffers.vue')),
  screen('/edit/wvgives', 'Wishvale Gives', editTab, () => import('./WishvaleGivesActivity.vue')),

  screen(editOrSettings('payments'), 'Edit Payments', editTab, () => import('./payments/EditPayments.vue')),
  screen(
    editOrSettings('payments/giftcard'),
    PAYMENT_TYPE_BALANCE,
    underPayments,
    () => import('./payments/BalancePaymentPage.vue'),
  ),
  screen(
    editOrSettings('payments/offline'),
    PAYMENT_TYPE_OFFLINE,
    underPayments,
    () => import('./payments/OfflinePaymentPage.vue'),
  ),
  screen(
    [...editOrSettings('payments/paypalcp'), ...editOrSettings('payments/paypal_cp')],
    PAYMENT_TYPE_PAYPAL_CP,
    underPayments,
    () => import('./payments/payPal/PayPalCP.vue'),
  ),
  screen(
    editOrSettings('payments/stripe'),
    PAYMENT_TYPE_STRIPE,
    underPayments,
    () => import('./payments/stripe/Stripe.vue'),
  ),

  screen('/verification/:next?', 'Verification', alone, () => import('./identity/IdentityVerification.vue')),
  screen('/signup/auth-2fa-pending', undefined, alone, () => import('./twoFactor/Pending2FA.vue')),
  screen('/login/tfa-challenge', undefined, alone, () => import('./twoFactor/LoginTwoFa.vue')),
]
