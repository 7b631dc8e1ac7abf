import { App } from '../app'

/** Reads a value of `App` along a path ("userData.payments.wepay.used") whose steps can all be missing. */
export function getAppValue(path: string | string[], fallback?: unknown): unknown {
  const keys = typeof path === 'string' ? path.split('.') : path
  const value = keys.reduce<unknown>(
    (step, key) => (step as Record<string, unknown> | null | undefined)?.[key],
    App,
  )
  return value ?? fallback
}

/** Whether the couple has dismissed a prompt. */
export const isMMUsed = (key: string) => Boolean(App.userData.micromoments[key])
