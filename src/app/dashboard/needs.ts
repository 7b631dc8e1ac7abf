import { useAccountsStore } from '../store/accounts'
import { useChecklistStore } from '../store/checklist'
import { useCurrenciesStore } from '../store/currencies'
import { usePurchasedStore } from '../store/purchased'
import { useRegistrantsStore } from '../store/registrants'
import { useSiteStore } from '../store/site'
import { useUserStore } from '../store/user'

/** What the top of the dashboard shows, in the order of its tiles. */
export const needs = [
  useUserStore,
  useRegistrantsStore,
  useSiteStore,
  useChecklistStore,
  usePurchasedStore,
  useAccountsStore,
  useCurrenciesStore,
]
