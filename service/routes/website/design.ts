import { readFile } from 'node:fs/promises'
import type { Context } from 'hono'
import type { DesignMix } from '@/shell/records/designs'
import { FRIEZE, looks, ORNAMENT, STYLE_PICTURES } from '../../design/looks'
import { svg } from '../../design/motifs'
import { palettes } from '../../design/palettes'
import { byId, sheets } from '../../design/styleSheets'
import { FONT_FOLDER, fontFile, fontPairs, webFonts } from '../../design/typefaces'
import type { Couple } from '../../records/couple'
import { colors, fonts, styles, themes } from '../../records/catalogues/designs'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf, refuse } from '../answers'
import { asPicture } from '../pictures'
import { originOf } from '../webForm'

const catalogues = { font: fonts, color: colors, style: styles }
type Mix = Record<keyof DesignMix, number>

const kinds = ['font', 'color', 'style'] as const
const KEPT = { 'Cache-Control': 'max-age=3600' }

async function mixOf(context: Context<ServiceEnv>): Promise<Mix> {
  const fields = await fieldsOf(context)
  return Object.fromEntries(kinds.map((kind) => [`${kind}_id`, Number(fields[`selected_draft_${kind}_id`])])) as Mix // prettier-ignore
}

/** The editor shows the current design, so a choice is visible at once, even if drafts are not published. */
function applyDesign({ classic, websiteExtras: { site_theme } }: Couple, mix: Mix): void {
  for (const kind of kinds) site_theme[`${kind}_id`] = site_theme[`draft_${kind}_id`] = mix[`${kind}_id`]
  classic.isDesigned = true
}

export function designRoutes(app: ServiceApp): void {
  app.post('/users/theme-details', async (context) => {
    const mix = await mixOf(context)
    return context.json(
      themes.filter((one) => kinds.every((kind) => one[`${kind}_id`] === mix[`${kind}_id`])),
    )
  })

  app.post('/users/set-draft-theme', async (context) => {
    const { theme_id } = await fieldsOf(context)
    const theme = themes.find(({ id }) => id === Number(theme_id))
    if (!theme) return refuse(context, { theme_id: ['There is no such theme.'] })
    applyDesign(context.var.couple, theme)
    return context.json({ data: {} })
  })

  app.post('/users/update-style', async (context) => {
    const mix = await mixOf(context)
    const unknown = kinds.find((kind) => !catalogues[kind].some(({ id }) => id === mix[`${kind}_id`]))
    if (unknown)
      return refuse(context, { [`selected_draft_${unknown}_id`]: [`There is no such ${unknown}.`] })
    applyDesign(context.var.couple, mix)
    return context.json({ data: {} })
  })
}

function thumbnailRoute(app: ServiceApp, address: string | null, mix: Mix, heading: string): void {
  if (!address) return
  app.get(address, async (context) => {
    const { drawThumbnail } = await import('../../design/thumbnails')
    const [family] = byId(fontPairs, mix.font_id)
    const drawing = drawThumbnail(byId(looks, mix.style_id), byId(palettes, mix.color_id), family, heading)
    return asPicture(context, drawing)
  })
}

/** The style sheets, fonts and drawings of the designs, which need no session. */
export function designFileRoutes(app: ServiceApp): void {
  for (const kind of kinds) {
    for (const { id, css_file_name } of catalogues[kind]) {
      app.get(`/assets/css/site-themes/${kind}-css/${css_file_name}/style.css`, (context) =>
        context.body(sheets[kind](id, originOf(context)), 200, { 'Content-Type': 'text/css', ...KEPT }),
      )
    }
  }
  for (const { family, weight, subset, name } of webFonts) {
    app.get(FONT_FOLDER + name, async (context) => {
      const font = new Uint8Array(await readFile(fontFile(family, { weight, subset })))
      return context.body(font, 200, { 'Content-Type': 'font/woff2', ...KEPT })
    })
  }
  for (const { id, css_file_name, thumbnail_url } of styles) {
    for (const [part, { width, height }] of [
      ['ornament', ORNAMENT],
      ['frieze', FRIEZE],
    ] as const) {
      app.get(`${STYLE_PICTURES}${css_file_name}/${part}.svg`, (context) =>
        asPicture(context, svg(width, height, byId(looks, id)[part])),
      )
    }
    thumbnailRoute(app, thumbnail_url, { style_id: id, color_id: 1, font_id: 1 }, 'Welcome')
  }
  for (const theme of themes) thumbnailRoute(app, theme.thumbnail_url, theme, 'Our Day')
}
