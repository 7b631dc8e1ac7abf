import { settings } from '@/platform/settings'

/** The domain without its ending: "wishvale-uk". */
const brand = (domain: string) => domain.split('.')[1] ?? domain

/** The page serves the Spanish-language brand's site. */
export const isEs = () => location.hostname.includes(brand(settings.domains.es_US))

export const isUk = () => location.hostname.includes(brand(settings.domains.en_GB))
