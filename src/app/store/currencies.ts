import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { Currency } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

export const useCurrenciesStore = defineStore('currencies', () => {
  const module = useListResource('currencies', [] as Currency[], catalogue)
  const getCurrencyByCode = (code: string | null | undefined) =>
    module.currencies.value.find((currency) => currency.code === code)

  return {
    ...module,
    getCurrencyByCode: computed(() => getCurrencyByCode),
    getSymbolByCode: computed(() => (code: string | null | undefined) => getCurrencyByCode(code)?.symbol),
    getSymbolById: computed(
      () => (id: number) => module.currencies.value.find((currency) => currency.id === id)?.symbol,
    ),
  }
})
