/*
 * Loads the currencies as a list resource from the catalogue and adds lookups to it. They search
 * the current list at each call, so they find nothing until it is loaded.
 */
import { defineStore } from 'pinia'
import { isCurrency } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useCurrenciesStore = defineStore('currencies', () => {
  const module = useListResource('currencies', isCurrency, catalogue)
  const getCurrencyByCode = (code: string | null | undefined) =>
    module.currencies.value.find((currency) => currency.code === code)

  return {
    ...module,
    getCurrencyByCode,
    getSymbolByCode: (code: string | null | undefined) => getCurrencyByCode(code)?.symbol,
    // Ids are compared as text, so '1' finds 1. Currencies without an id are skipped, or else null
    // would match them as 'null'.
    getSymbolById: (id: number | string | null) =>
      module.currencies.value.find((currency) => currency.id !== null && String(currency.id) === String(id))
        ?.symbol,
  }
})
