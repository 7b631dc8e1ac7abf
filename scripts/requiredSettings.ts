import { loadEnv, type Plugin } from 'vite'

/** A production build needs these settings to work. `oneOf` needs at least one of its names. */
const required = [
  {
    oneOf: ['VITE_SERVICE_ADDRESS', 'VITE_DOMAIN_US'],
    why: 'the app talks to an example domain and reaches no server',
  },
  {
    oneOf: ['VITE_PLACES_KEY', 'VITE_PLACES_ADDRESS'],
    why: 'no town can be looked up, and sign-up stops at its third step',
  },
]

export function missingSettings(env: Record<string, string | undefined>): string[] {
  return required
    .filter(({ oneOf }) => !oneOf.some((name) => env[name]))
    .map(({ oneOf, why }) => `${oneOf.join(' or ')} is not set: ${why}.`)
}

/** Warns of missing settings at the end of a production build, where the warning is not overlooked. */
export function requiredSettings(mode: string, envDir: string): Plugin {
  return {
    name: 'required-settings',
    apply: (_, { command }) => command === 'build' && mode === 'production',
    // Other hooks run once for each page.
    buildApp: {
      order: 'post',
      async handler() {
        const missing = missingSettings(loadEnv(mode, envDir))
        if (missing.length) console.warn(`\n${missing.map((line) => `WARNING  ${line}`).join('\n')}\n`)
      },
    },
  }
}
