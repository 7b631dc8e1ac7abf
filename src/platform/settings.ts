/**
 * Everything that differs between builds: hosts, keys, app ids, store links, partner programs.
 * A value comes from the build's environment (`VITE_…`); what stands here works on a developer's machine.
 */
const env = import.meta.env

function text(value: unknown, fallback: string): string {
  return typeof value === 'string' && value !== '' ? value : fallback
}

export type Environment = 'local' | 'staging' | 'stage' | 'production'
export type Language = 'en_US' | 'en_GB' | 'es_US'

export const settings = {
  version: '1.29.5',
  environment: text(env.VITE_ENVIRONMENT, 'production') as Environment,

  /** Names the service outright in place of the tables below; `same-origin` is the address of the pages. */
  serviceAddress: text(env.VITE_SERVICE_ADDRESS, ''),
  subdomains: {
    local: { main: 'app-local', legacy: 'local' },
    staging: { main: 'staging' },
    stage: { main: 'stage' },
    production: { main: 'www' },
  } as Record<Environment, { main: string; legacy?: string }>,
  domains: {
    en_US: text(env.VITE_DOMAIN_US, '.wishvale.example/'),
    en_GB: text(env.VITE_DOMAIN_UK, '.wishvale-uk.example/'),
    es_US: text(env.VITE_DOMAIN_ES, '.solmara.example/'),
  } as Record<Language, string>,

  supportContactUrl: text(env.VITE_SUPPORT_CONTACT_URL, 'https://help.wishvale.example/contact'),
  androidPackage: text(env.VITE_ANDROID_PACKAGE, 'com.wishvale.app'),
  appStoreId: text(env.VITE_APP_STORE_ID, '000000000'),
} as const
