import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { isSet } from '@/shell/guards/shape'
import { isStripeReport, type StripeBankPage, type StripeBankTransaction } from '@/shell/records/bankActivity'
import { fetchBankReport } from './shared/bankReport'

type Direction = 'next' | 'previous'

/** The report of the bank-deposit provider, one page at a time. The next page is older. */
export const useStripeBankActivityStore = defineStore('stripe_bank_activity', () => {
  const state = shallowReactive({
    transactions: [] as StripeBankTransaction[],
    hasNext: false,
    hasPrevious: false,
    _ts: 0,
  })
  const shown = shallowReactive<{ page?: StripeBankPage }>({})
  /** The page that was requested last. Responses for other pages are ignored. */
  let wanted: { key: string; answer: Promise<true> } | undefined

  async function fetchPage(key: string, cursor: Partial<Record<Direction, string>>): Promise<true> {
    const { report, arrived } = await fetchBankReport('payment-reporting', cursor, isStripeReport)
    if (wanted?.key !== key) return true
    const page = (shown.page = report.bank_activity)
    state.transactions = page.transactions
    state.hasNext = isSet(cursor.previous ?? page.has_more)
    state.hasPrevious = isSet(cursor.previous ? page.has_more : cursor.next)
    state._ts = arrived
    return true
  }

  /** Without a direction, it loads the newest page. */
  function turn(direction?: Direction): Promise<true> {
    const position = direction && shown.page?.[direction]
    const cursor = position ? { [direction]: position } : {}
    const key = JSON.stringify(cursor)
    if (wanted?.key === key) return wanted.answer
    const answer = fetchPage(key, cursor).finally(() => {
      if (wanted?.answer === answer) wanted = undefined
    })
    wanted = { key, answer }
    return answer
  }

  return {
    ...toRefs(state),
    load: () => turn(),
    ensure: async (): Promise<true> => state._ts > 0 || turn(),
    loadNext: () => turn('next'),
    loadPrevious: () => turn('previous'),
    getOrderStatus: (reference: string) => shown.page?.order_statuses?.[reference] ?? null,
  }
})
