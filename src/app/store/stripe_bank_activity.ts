import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import type { StripeBankPage } from '@/shell/records/bankActivity'
import { fetchBankReport } from '../rules/bankReport'

interface Cursor {
  next?: string | null
  previous?: string | null
}

/** The bank-deposit service's report, one page at a time. */
export const useStripeBankActivityStore = defineStore('stripe_bank_activity', () => {
  const state = shallowReactive({
    bank_activity: {} as Partial<StripeBankPage>,
    has_next: false,
    has_previous: false,
    _ts: 0,
  })
  let pending: Promise<true> | undefined

  async function fetchPage({ next, previous }: Cursor): Promise<true> {
    const { page, arrived } = await fetchBankReport<StripeBankPage>(
      'payment-reporting',
      next ? { next } : previous ? { previous } : {},
    )
    const isTowardsNewer = !next && Boolean(previous)
    state.bank_activity = page
    state.has_next = isTowardsNewer || Boolean(page.has_more)
    state.has_previous = isTowardsNewer ? Boolean(page.has_more) : Boolean(next)
    state._ts = arrived
    return true
  }

  /** Without a cursor the newest page. */
  function load(cursor?: Cursor): Promise<true> {
    pending ??= fetchPage(cursor ?? {}).finally(() => (pending = undefined))
    return pending
  }

  return {
    ...toRefs(state),
    load,
    loadNext: () => load({ next: state.bank_activity.next }),
    loadPrevious: () => load({ previous: state.bank_activity.previous }),
    transactions: computed(() => state.bank_activity.transactions ?? []),
    next: computed(() => state.bank_activity.next ?? null),
    previous: computed(() => state.bank_activity.previous ?? null),
    hasMore: computed(() => state.bank_activity.has_more ?? false),
    getOrderStatus: computed(
      () => (reference: string) => state.bank_activity.order_statuses?.[reference] ?? null,
    ),
    hasNext: computed(() => state.has_next),
    hasPrevious: computed(() => state.has_previous),
  }
})
