import { readAs, type Check } from '@/shell/guards/shape'
import { resourceLoader } from '../../requests/resources'
import { ownRecord } from '../../requests/useResource'

/** The payment providers need a long time for a report. */
const REPORT_TIMEOUT = 150_000

/** Loads one page of a payment provider's report. An error is logged and rethrown. */
export async function fetchBankReport<Report>(
  name: string,
  query: Record<string, string>,
  check: Check<Report>,
) {
  const search = new URLSearchParams(query).toString()
  try {
    const path = ownRecord(name)() + (search && `?${search}`)
    const { data, _ts } = await resourceLoader.load(path, { timeout: REPORT_TIMEOUT })
    return { report: readAs(data, check, 'a report with transactions'), arrived: _ts }
  } catch (error) {
    console.error(error)
    throw error
  }
}
