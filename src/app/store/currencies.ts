import { defineStore } from 'pinia'
import { isNumber, isNumeric, isText, nullable, shape } from '@/shell/guards/shape'
import type { Currency } from '@/shell/records/payments'
import { useListResource } from '../requests/useListResource'
import { catalogue } from '../requests/useResource'

const isCurrency = shape<Currency>({
  id: isNumber,
  code: isText,
  name: isText,
  symbol: isText,
  stripe_percent_fee: isNumber,
  stripe_flat_fee: isNumber,
  pppercentfee: nullable(isNumeric),
  ppflatfee: nullable(isNumeric),
  ppcp_percent_fee: nullable(isNumeric),
  ppcp_flat_fee: nullable(isNumeric),
})

export const useCurrenciesStore = defineStore('currencies', () => {
  const module = useListResource('currencies', isCurrency, catalogue)
  const getCurrencyByCode = (code: string | null | undefined) =>
    module.currencies.value.find((currency) => currency.code === code)

  return {
    ...module,
    getCurrencyByCode,
    getSymbolByCode: (code: string | null | undefined) => getCurrencyByCode(code)?.symbol,
    getSymbolById: (id: number | string | null) =>
      module.currencies.value.find((currency) => currency.id === id)?.symbol,
  }
})
