/*
 * Keeps the bank activity of one selected account as a list of time windows, where index 0 is the
 * newest. `load` and `loadNewAccount` start the list afresh, and `loadByIndex` extends it
 * backwards, each window ending just before the one after it begins. Replies can arrive after a
 * reset, so the list and the map of running requests are replaced together, and a late reply
 * recognises by the map that it no longer belongs.
 */
import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { isBankReport, type BankActivityPage, type WePayClearAccount } from '@/shell/records/bankActivity'
import { fetchBankReport } from './shared/bankReport'

interface Answer {
  page: BankActivityPage
  accounts: WePayClearAccount[]
  arrived: number
}

async function fetchWindow(date: number, accountId?: number): Promise<Answer> {
  const query = {
    date: String(date),
    ...(accountId !== undefined && { payment_wepay_clear_id: String(accountId) }),
  }
  const { report, arrived } = await fetchBankReport('bank-activity-by-date', query, isBankReport)
  report.bank_activity.transactions.sort((one, other) => other.create_time - one.create_time)
  return { page: report.bank_activity, accounts: report.accounts, arrived }
}

/** The activity of the older payment provider: one time window per page, newest first, for one account at a time. */
export const useBankActivityByDateStore = defineStore('bank_activity_by_date', () => {
  const state = shallowReactive({
    bank_activity: [] as BankActivityPage[],
    accounts: [] as WePayClearAccount[],
    selectedAccount: null as WePayClearAccount | null,
    _ts: 0,
  })
  let pending: Promise<true> | undefined
  /** Windows being loaded, by page number. Replaced by a new map when the pages are reset. */
  let underway = new Map<number, Promise<BankActivityPage>>()
  // The account asked for last; replies for any other are dropped.
  let newestAccount: number | undefined

  // Starts over with a single page. The new map cuts off windows still loading for the old list.
  function show({ page, arrived }: Answer, account: WePayClearAccount | undefined): void {
    underway = new Map()
    state.bank_activity = [page]
    state.selectedAccount = account ?? null
    state._ts = arrived
  }

  async function loadNewest(): Promise<true> {
    const answer = await fetchWindow(Date.now())
    state.accounts = answer.accounts
    show(
      answer,
      answer.accounts.find((account) => !account.deleted_at),
    )
    return true
  }

  /** Resets to the newest window of the first open account. */
  function load(): Promise<true> {
    // Simultaneous callers share one request. It is cleared on failure too, so the next call tries
    // again.
    pending ??= loadNewest().finally(() => (pending = undefined))
    return pending
  }

  // Works back recursively: if page 0 starts at 5000, page 1 is requested for 4999. The account is
  // read before the first wait, so a later selection cannot change whose window is fetched.
  async function fetchPage(index: number, pages: typeof underway): Promise<BankActivityPage> {
    const account = state.selectedAccount
    const date = index === 0 ? Date.now() : (await loadByIndex(index - 1)).start_date - 1
    if (!account) throw new Error('No account is selected')
    const { page, arrived } = await fetchWindow(date, account.id)
    // Another account may have been selected meanwhile.
    if (pages === underway) {
      // The state is shallow, so only a new array is noticed. Earlier pages are already stored by
      // now, which leaves no holes.
      const list = [...state.bank_activity]
      list[index] = page
      state.bank_activity = list
      state._ts = arrived
    }
    return page
  }

  function loadByIndex(index: number): Promise<BankActivityPage> {
    const stored = state.bank_activity[index]
    if (stored) return Promise.resolve(stored)
    const pages = underway
    // Removes the entry from the map it was put in, even if `underway` has been replaced since.
    const page = pages.get(index) ?? fetchPage(index, pages).finally(() => pages.delete(index))
    pages.set(index, page)
    return page
  }

  // If 70 and then 71 are chosen, a reply for 70 is ignored, whichever arrives first.
  async function loadNewAccount(id: number): Promise<true> {
    newestAccount = id
    const answer = await fetchWindow(Date.now(), id)
    if (newestAccount === id) {
      show(
        answer,
        answer.accounts.find((account) => account.id === id),
      )
    }
    return true
  }

  /** Reloads the newest window in the background. `isShown` tells whether the couple is still looking at it. */
  async function refreshNewest(isShown: () => boolean): Promise<void> {
    const { selectedAccount, bank_activity } = state
    const answer = await fetchWindow(Date.now(), selectedAccount?.id)
    // Each change replaces the array, so the same array means that no page was added or reset
    // during the request. Otherwise showing the answer would throw away pages the couple has
    // opened.
    const isCurrent = state.bank_activity === bank_activity && underway.size === 0 && isShown()
    if (isCurrent) show(answer, selectedAccount ?? undefined)
  }

  return {
    ...toRefs(state),
    load,
    refreshNewest,
    // `_ts` is 0 until a first window has arrived.
    ensure: async (): Promise<true> => state._ts > 0 || load(),
    loadByIndex,
    loadNewAccount,
    selectedAccountCreatedAt: computed(() => state.selectedAccount?.created_at_timestamp ?? 0),
  }
})
