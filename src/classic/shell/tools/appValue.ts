import { App } from '../app'

/** Reads a value of `App` by its path, such as "userData.payments.wepay.used". Every part can be missing. */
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
