/*
 * Opens a payout screen of the registry app against the mock server, and records what the screen
 * does to the world outside it. The couple's record is arranged before the app opens, so the first
 * load already sees the balance and the confirmation. Alerts, page changes and requests are
 * collected, and the returned functions read them anew at each call.
 */
import { screen } from '@testing-library/vue'
import { onTestFinished, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { walletBalance } from '@service/records/money/gifts'
import { arrangePayouts, type PayoutArrangement } from '@service/records/money/payouts'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { WV } from '@/shell/session/wv'
import { openRegistryApp } from '../registryApp'
import { signIn } from '../signIn'
import { withoutKeys } from '../withoutKeys'

interface Setting extends PayoutArrangement {
  /** Whether the server knows the `send_key` of a request. */
  knowsKeys?: boolean
  change?: (couple: Couple) => void
  /** Intercepts requests. `pass` forwards them to the mock server. */
  answer?: (request: Request, pass: () => Promise<Response>) => Promise<Response> | Response | undefined
}

export const button = (name: string | RegExp) => screen.findByRole<HTMLButtonElement>('button', { name })
export const text = (words: string | RegExp) => screen.findByText(words)

export const isMoneyRequest = ({ method, url }: Request) => method === 'POST' && /redeem/i.test(url)

/** The couple takes up the app again after some minutes, while the one-time code still counts. */
export function returnLater(): void {
  // Only `Date` is faked, so real timers go on and queries that wait for an element still work.
  // The clock moves before the event below, so its listeners already see the later time.
  vi.useFakeTimers({ now: Date.now() + 5 * 60_000, toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  document.dispatchEvent(new Event('visibilitychange'))
}

/** Opens a payout screen for a verified couple with $500 and a valid step-up confirmation. */
export async function openPayoutScreen(
  path: string,
  { change, answer, knowsKeys = true, ...arrangement }: Setting = {},
) {
  const { service, requests } = signIn((request) => {
    const pass = async () => (knowsKeys ? service.fetch(request) : withoutKeys(request, service))
    // A test's `answer` that returns undefined directly leaves the request to `pass`. A promise is
    // taken as it is, even if it resolves to undefined.
    return answer?.(request, pass) ?? pass()
  })
  const { couple } = service
  setUpTwoFactor(couple, { method: 'EMAIL', confirmed: true })
  // The spread comes last, so a test's own values win: `balance: 20` replaces the 500.
  arrangePayouts(couple, { balance: 500, pendingLooks: 0, activePayout: false, ...arrangement })
  change?.(couple)
  // Counted after `change`, so payouts it adds are not taken for new ones. With 2 earlier and 3
  // now, `paid` returns the first 3 - 2 = 1, which relies on new payouts being put at the front.
  const earlier = couple.gifts.redemptions.length

  const alerts: string[] = []
  const leftFor: string[] = []
  vi.stubGlobal('alert', (message: string) => alerts.push(message))
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.spyOn(window, 'open').mockImplementation((address) => (leftFor.push(String(address)), null))
  for (const way of ['assign', 'replace'] as const) {
    vi.spyOn(window.location, way).mockImplementation((address) => void leftFor.push(String(address)))
  }
  // These are the values set after the test, not ones read from `WV`. `amazon_sandbox` is included
  // so that a test may set it without clearing it.
  const before = { wv_gives_for_gc_redeem_flag: undefined, amazon_sandbox: undefined }
  WV.wv_gives_for_gc_redeem_flag = true
  onTestFinished(() => void Object.assign(WV, before))

  const { router } = await openRegistryApp(path)
  const sent = () =>
    requests
      .filter(({ method, path }) => method === 'POST' && /redeem/i.test(path))
      .map(({ path, body }) => ({ path, body: JSON.parse(body) as { send_key: string } }))
  return {
    router,
    couple,
    alerts,
    leftFor,
    /** The payouts since the screen was opened, newest first. */
    paid: () => couple.gifts.redemptions.slice(0, couple.gifts.redemptions.length - earlier),
    balance: () => walletBalance(couple.gifts),
    /** Without the `send_key`; see `sendKeys`. */
    moneyRequests: () =>
      sent().map(({ path, body }) => ({ path, body: { ...body, send_key: undefined } as object })),
    // In the same order as `moneyRequests`, so equal positions belong to the same request.
    sendKeys: () => sent().map(({ body }) => body.send_key),
    asked: (part: string) => requests.filter(({ path }) => path.includes(part)).length,
  }
}
