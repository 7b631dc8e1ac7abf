import { computed, reactive } from 'vue'
import { dayOf } from '@/shell/days'
import { currency } from '@/shell/money'
import { WV } from '@/shell/session/wv'
import { useCurrenciesStore } from '../store/currencies'
import { useDetailStore } from '../store/detail'
import { usePaymentTypeStore } from '../store/payment_type'
import { useRegistrantsStore } from '../store/registrants'
import { useSiteStore } from '../store/site'
import { useUserStore } from '../store/user'

/**
 * The couple's names, date, place and currency as plain text, from the stores, or from the session until those have
 * loaded. It sends no requests by itself. A screen that needs date, place or currency loads them with
 * `useScreenLoad([couple])`.
 */
export function useCouple() {
  const registrants = useRegistrantsStore()
  const detail = useDetailStore()
  const payment = usePaymentTypeStore()
  const currencies = useCurrenciesStore()
  const site = useSiteStore()
  const user = useUserStore()
  const sources = [registrants, detail, payment, currencies]

  const firstNames = computed(() => {
    const names = registrants._ts ? registrants.registrants.map(({ fname }) => fname) : WV.registrant_names
    return (names ?? []).map((name) => name?.trim() ?? '').filter(Boolean)
  })
  const currencyCode = computed(() => payment.currencycode || WV.currencycode || '')
  const currencySymbol = computed(
    () => currencies.currencies.find(({ code }) => code === currencyCode.value)?.symbol || WV.currency || '$',
  )

  return reactive({
    firstNames,
    /** "Ana & Ben" */
    names: computed(() => firstNames.value.join(' & ')),
    /** The published date; empty if there is none. */
    date: computed(() => dayOf(site.event_date || detail.date)),
    /** Such as "Sonoma, California"; empty if there is none. */
    place: computed(() => [detail.ceremony.city, detail.ceremony.regionname].filter(Boolean).join(', ')),
    isAnniversary: computed(() => user.is_anniversary_event),
    countryCode: computed(() => payment.countrycode || WV.countrycode || ''),
    currencyCode,
    currencySymbol,
    /** Formats an amount in the couple's currency. */
    money: (amount: number, decimals = 2) => currency(amount, currencySymbol.value, decimals),

    _ts: computed(() => Math.min(...sources.map(({ _ts }) => _ts))),
    load: () => Promise.all(sources.map((source) => source.load())),
    ensure: () => Promise.all(sources.map((source) => source.ensure())),
  })
}
