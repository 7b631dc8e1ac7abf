import { attempt } from '../attempt'
import { pageGlobal } from '../pageGlobals'

interface WebFontConfig {
  google?: { families: string[] }
  active?: () => void
}

/** The page's web font loader, if it has one. */
export const webFonts = {
  /** How many font families the page already loads; undefined without a loader. */
  get familyCount(): number | undefined {
    const config = pageGlobal<WebFontConfig>('WebFontConfig')
    return pageGlobal('WebFont') && config ? (config.google?.families.length ?? 0) : undefined
  },
  load(families: string[], active: () => void): void {
    const config = pageGlobal<WebFontConfig>('WebFontConfig')
    if (!config) return
    Object.assign(config, { google: { ...config.google, families }, active })
    attempt(() => pageGlobal<{ load(config: WebFontConfig): void }>('WebFont')?.load(config))
  },
}
