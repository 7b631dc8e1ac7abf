import { settings } from '@/platform/settings'

/** The domain without its top level, such as "wishvale-uk". */
const brand = (domain: string) => domain.split('.')[1] ?? domain

/** Whether this is the Spanish site. */
export const isEs = () => location.hostname.includes(brand(settings.domains.es_US))

/** By its whole domain, because the US site can have the same name under another top level. */
export const isUk = () => location.hostname.includes(settings.domains.en_GB.replace(/^\.|\/$/g, ''))
