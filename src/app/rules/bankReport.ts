import { isRecord } from '@/shell/guards/shape'
import { resourceLoader } from '../requests/resources'
import { ownRecord } from '../requests/useResource'

/** The payment services take their time over a report. */
const REPORT_TIMEOUT = 150_000

/** One page of a payment service's report, with what came beside it; a failure is logged and passed on. */
export async function fetchBankReport<Page extends { transactions: unknown[] }>(
  report: string,
  query: Record<string, string>,
): Promise<{ page: Page; beside: Record<string, unknown>; arrived: number }> {
  const search = new URLSearchParams(query).toString()
  try {
    const path = ownRecord(report)() + (search && `?${search}`)
    const { data, _ts } = await resourceLoader.load(path, { timeout: REPORT_TIMEOUT })
    const page = isRecord(data) ? data.bank_activity : undefined
    if (!isRecord(data) || !isRecord(page) || !Array.isArray(page.transactions)) {
      throw new Error('Unexpected Response Format')
    }
    return { page: page as unknown as Page, beside: data, arrived: _ts }
  } catch (error) {
    console.error(error)
    throw error
  }
}
