import { webFonts } from '@/platform/services/webFonts'
import { ifUsable, isText, readAs, shape } from '@/shell/guards/shape'
import { isCustomCover } from '@/shell/records/classicDesign'
import { App } from '../app'
import { addPageStyle } from './pageStyle'
import { formClient } from '../requests/clients'

const RELOAD_AT_MOST_EVERY = 5_000
const AFTER_DRAWING = 250
const PREVIEW_PAUSES = [1_000, 3_000, 9_000]
const FONTS_ARE_MANY = 5
const FONT_TRIES = 5
const FONTS_AGAIN_AFTER = 3_000
const ALL_THEMES = 'allthemestyles'

const isPreview = shape({
  bodyClass: isText,
  bodyHTML: isText,
  allthemestyles: isText,
  customcover: ifUsable(isCustomCover),
})

let pendingIframeRefresh = 0

/** Reloads the preview of the couple's page, if the screen has one. */
export function reloadIframe(): void {
  if (Date.now() - pendingIframeRefresh < RELOAD_AT_MOST_EVERY) return
  pendingIframeRefresh = Date.now()
  setTimeout(() => {
    const preview = document.getElementById('ourregframe')
    if (preview instanceof HTMLIFrameElement) preview.contentWindow?.location.reload()
  }, AFTER_DRAWING)
}

/** Stores the preview of the couple's page from a response. */
export function handlePreviewData(reply: unknown): void {
  const data: unknown = typeof reply === 'string' ? JSON.parse(reply) : reply
  const { customcover, allthemestyles, ...design } = readAs(data, isPreview, 'preview data')
  App.userData.designselection = { ...App.userData.designselection, customcover }
  document.querySelectorAll(`#${ALL_THEMES}`).forEach((style) => style.remove())
  addPageStyle(allthemestyles, App.wvHost, ALL_THEMES)
  App.userData.design = design
}

let newestPreview = 0

/**
 * Loads the preview if it is missing. Design screens clear `bodyClass` of `design` to reload it. Outdated responses
 * are ignored, because they would show old pictures.
 */
export async function loadPreviewData(isWanted = () => true): Promise<void> {
  if (App.userData.design.bodyClass) return
  const number = ++newestPreview
  const isDue = () => number === newestPreview && isWanted()
  for (const pause of [...PREVIEW_PAUSES, undefined]) {
    try {
      const { data } = await formClient.get<unknown>(`/GetPreviewData?${Math.random()}`)
      return isDue() ? handlePreviewData(data) : undefined
    } catch (error) {
      if (!isDue()) return
      if (pause === undefined) throw error
      console.error(error)
      await new Promise((resolve) => setTimeout(resolve, pause))
      if (!isDue()) return
    }
  }
}

/** Loads the fonts for the design, with a few retries. */
export function loadFontsDelayed(triesLeft = FONT_TRIES): void {
  setTimeout(() => {
    const { familyCount } = webFonts
    const isNeeded = App.googleFonts && familyCount !== undefined && familyCount < FONTS_ARE_MANY
    if (!isNeeded || triesLeft === 0) return
    webFonts.load(JSON.parse(`[${App.googleFonts}]`) as string[], () => (App.googleFonts = ''))
    setTimeout(loadFontsDelayed, FONTS_AGAIN_AFTER, triesLeft - 1)
  }, 10)
}
