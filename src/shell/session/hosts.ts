import { settings } from '@/platform/settings'

/** The server's base URL. It always ends with "/", so append paths without a leading one. */
export function getWVHost(environment: string, lang: string, generation: 'main' | 'legacy' = 'main'): string {
  const labels = Object.hasOwn(settings.subdomains, environment)
    ? settings.subdomains[environment as keyof typeof settings.subdomains]
    : undefined
  const domain = Object.hasOwn(settings.domains, lang)
    ? settings.domains[lang as keyof typeof settings.domains]
    : undefined
  if (!labels || !domain) {
    throw new RangeError(`Either environment=${environment} or lang=${lang} is invalid in getWVHost`)
  }
  return `https://${labels[generation] ?? labels.main}${domain}`
}
