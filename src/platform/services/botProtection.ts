import { loadScript } from '../loadScript'
import { pageGlobal } from '../pageGlobals'
import { settings } from '../settings'

interface BotProtection {
  ready(done: () => void): void
  execute(siteKey: string, options: { action: string }): Promise<string>
}

const TIMEOUT = 15_000

const service = () => pageGlobal<BotProtection>('grecaptcha')

async function askForToken(siteKey: string, action: string): Promise<string> {
  if (!service()) await loadScript(`${settings.scripts.botProtection}?render=${encodeURIComponent(siteKey)}`)
  const present = service()
  if (!present) throw new Error('The bot protection did not start')
  await new Promise<void>((resolve) => present.ready(resolve))
  return present.execute(siteKey, { action })
}

/** A token with which our server checks that a person has sent the form. Rejects after a timeout. */
export function botProtectionToken(siteKey: string, action: 'signup' | 'guestbook_submit'): Promise<string> {
  if (settings.environment === 'local' && !service()) return Promise.resolve(`local-${action}`)
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The bot protection timed out')), TIMEOUT)
    askForToken(siteKey, action)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer))
  })
}
