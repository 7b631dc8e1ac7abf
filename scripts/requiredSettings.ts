import { loadEnv, type Plugin } from 'vite'

/** Without these a build for production runs, but cannot do its work. `oneOf` needs any one of its names. */
const required = [
  {
    oneOf: ['VITE_SERVICE_ADDRESS', 'VITE_DOMAIN_US'],
    why: 'the app talks to an example domain and reaches no server',
  },
  { oneOf: ['VITE_PLACES_KEY'], why: 'no town can be looked up, and sign-up stops at its third step' },
]

export function missingSettings(env: Record<string, string | undefined>): string[] {
  return required
    .filter(({ oneOf }) => !oneOf.some((name) => env[name]))
    .map(({ oneOf, why }) => `${oneOf.join(' or ')} is not set: ${why}.`)
}

/** Every page is built on its own, and each build loads the plug-ins anew. */
let isTold = false

/** Warns of missing settings at the end of a production build, where they are read last. */
export function requiredSettings(mode: string, envDir: string): Plugin {
  return {
    name: 'required-settings',
    apply: (_, { command }) => command === 'build' && mode === 'production',
    closeBundle() {
      if (isTold) return
      isTold = true
      const missing = missingSettings(loadEnv(mode, envDir))
      if (missing.length) console.warn(`\n${missing.map((line) => `WARNING  ${line}`).join('\n')}\n`)
    },
  }
}
