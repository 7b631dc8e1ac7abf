import { settings } from '@/platform/settings'
import { WV } from '@/shell/session/wv'
import { onMainSite } from './screens'

export type SheetKind = 'FONT' | 'COLOR' | 'STYLE'

const STYLE_PICTURES = '/assets/img/site-themes/'

/** The URL of a design's style sheet. */
export function getCssRout(name: string, kind: SheetKind): string {
  if (/^\/?assets/.test(name)) return name
  if (name.startsWith('css')) return `/assets/${name}`
  return `/assets/css/site-themes/${kind.toLowerCase()}-css/${name}/style.css`
}

/** In the app, relative URLs in a style would refer to files on the phone. */
export const withHostedPictures = (sheet: string) =>
  WV.isApp ? sheet.replaceAll(STYLE_PICTURES, WV.main_url + STYLE_PICTURES) : sheet

/** The URL of the thumbnail of a theme or a style. */
export function swichTumnailurls(path: string): string {
  if (path.startsWith('/assets/')) return WV.isApp ? onMainSite(path) : location.origin + path
  return path.startsWith('http') ? path : settings.userContentHost + path
}
