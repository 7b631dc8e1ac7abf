import { computed, reactive, ref } from 'vue'
import {
  PAYMENT_TYPE_BALANCE as BALANCE,
  PAYMENT_TYPE_PAYPAL as PAYPAL,
  PAYMENT_TYPE_PAYPAL_CP as PAYPAL_CP,
  PAYMENT_TYPE_STRIPE as STRIPE,
} from '@/shell/appConstants'
import { currencyName } from '@/shell/money'
import { WV } from '@/shell/session/wv'
import { useCountriesSupportedStore } from '../../store/countriessupported'
import { useCurrenciesStore } from '../../store/currencies'
import { usePaymentIssuesStore } from '../../store/payment_issues'
import { usePaymentTypeStore } from '../../store/payment_type'

/** The payment options for the couple's country and currency, and the selected one. */
export function usePaymentOptions() {
  const payment = usePaymentTypeStore()
  const issues = usePaymentIssuesStore()
  const countries = useCountriesSupportedStore()
  const currencies = useCurrenciesStore()
  /** The selected card, until the page is opened again. */
  const picked = ref<string>()

  /** If PayPal was chosen but no account is linked yet, PayPal is selected. */
  const savedChoice = computed(
    () => payment.online_payment_type || (payment.isPayPalPending ? PAYPAL_CP : payment.online_payment_type),
  )
  const selectedPaymentType = computed(() => picked.value ?? savedChoice.value)
  const savedSettingUnchanged = computed(() => selectedPaymentType.value === payment.online_payment_type)

  const countryCode = computed(() => payment.countrycode || String(WV.geoip?.iso_code ?? ''))
  const country = computed(() => countries.getCountrySupportedByCode(countryCode.value))
  const currency = computed(() => currencies.getCurrencyByCode(payment.currencycode))
  const isUsUsd = computed(() => countryCode.value === 'US' && payment.currencycode === 'USD')
  const isStripeInternationalSupported = computed(
    () => !isUsUsd.value && countries.isStripeSupported(countryCode.value, payment.currencycode),
  )

  const allowedPaymentTypes = computed(() => {
    const isPayPalSelected = selectedPaymentType.value === PAYPAL || selectedPaymentType.value === PAYPAL_CP
    const payPal = isPayPalSelected ? [payment.isPaypal ? PAYPAL : PAYPAL_CP] : []
    if (isUsUsd.value) return [STRIPE, BALANCE, ...payPal]
    if (isStripeInternationalSupported.value) return [STRIPE, ...payPal]
    if (!currency.value?.ppcp_percent_fee || !country.value?.can_use_paypal_cp) return []
    return isPayPalSelected ? payPal : [PAYPAL_CP]
  })

  const isOfflinePaymentVisible = computed(() => {
    if (isUsUsd.value) return payment.isOffline || payment.useother
    return Boolean(payment.currencycode) && !isStripeInternationalSupported.value
  })

  const isActionButtonVisible = computed(() => {
    if (!savedSettingUnchanged.value) return Boolean(selectedPaymentType.value)
    // For a PayPal account with a problem, the notice has the button.
    return payment.isPaypal || payment.isStripe || (payment.isPaypalCP && !issues.hasIssuesForPayPalCP)
  })

  return reactive({
    picked,
    selectedPaymentType,
    savedSettingUnchanged,
    isNewChoice: computed(() => selectedPaymentType.value !== savedChoice.value),
    countryCode,
    selectedCountry: computed(() => country.value?.countryname ?? ''),
    selectedCurrency: computed(() => (currency.value ? currencyName(currency.value) : '')),
    isStripeInternationalSupported,
    allowedPaymentTypes,
    isOfflinePaymentVisible,
    isActionButtonVisible,
    isFaqVisible: computed(() => isUsUsd.value && (!savedSettingUnchanged.value || payment.isStripe)),
  })
}

export type PaymentOptions = ReturnType<typeof usePaymentOptions>
