import type { TravelNeeds } from '@/shell/records/contact'
import { faqs } from '../records/catalogues/faqs'
import { currencies, supportedCountries } from '../records/money/money'
import { phoneForCodes } from '../records/twoFactor'
import type { ServiceApp } from '../app'
import { catalogue, ownRecord } from './answers'
import { requireConfirmation } from './account/confirmation'

export function settingsRoutes(app: ServiceApp): void {
  catalogue(app, 'currencies', () => ({ currencies }))
  catalogue(app, 'countriessupported', () => ({ countriessupported: supportedCountries }))
  catalogue(app, 'faqs', () => ({ faqs }))

  ownRecord(app, 'payment_type', ({ settings }) => ({ payment_type: settings.payment_type }))
  ownRecord(app, 'payment_issues', ({ settings }) => ({ payment_issues: settings.payment_issues }))
  ownRecord(app, 'stripe_settings', ({ settings }) => ({ stripe_settings: settings.stripe }))
  app.use('/users/resources/users/:user/stripe_bank_account', requireConfirmation)
  ownRecord(app, 'stripe_bank_account', ({ settings }) => ({
    stripe_bank_account: { last_four: settings.bankAccountEnd },
  }))
  ownRecord(app, 'paypal_cp_settings', ({ settings }) => ({ paypal_cp_settings: settings.paypal }))
  ownRecord(app, 'registrants', ({ settings }) => ({ registrants: settings.registrants }))
  ownRecord(app, 'phone', (couple) => ({ phone: phoneForCodes(couple) }))
  ownRecord(app, 'contact_info', ({ account, settings: { phone } }) => ({
    contact_info: {
      email: account.email,
      phone: phone.phone_number,
      country_code: phone.country_code,
      can_receive_sms: phone.can_receive_sms,
    },
  }))

  app.get('/users/travel-needs', (context) =>
    context.json({ data: { needs: context.var.couple.settings.travelNeeds } }),
  )
  app.post('/users/registry/set-registry-type', async (context) => {
    const { travelneeds } = await context.req.json<{ travelneeds?: TravelNeeds }>()
    if (travelneeds) context.var.couple.settings.travelNeeds = travelneeds
    return context.json({ data: {} })
  })
}
