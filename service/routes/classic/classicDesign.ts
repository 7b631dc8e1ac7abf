/*
 * Changes the design of the classic page and renders its preview. A table maps each design address
 * and its query parameter to a function that turns the typed id into a set of changed fields. The
 * routes built from it merge these fields into the couple's designselection, which the preview
 * reads again for the cover. Choices that yield no change are answered with 422 and leave the
 * design as it was.
 */
import type { Context } from 'hono'
import type { DesignChoices } from '@/shell/records/classicDesign'
import { classicPageMarkup } from '../../design/classicPage/pageMarkup'
import { classicPageStyle } from '../../design/classicPage/pageStyle'
import { designCatalogue, ownLevel, presetChoices } from '../../records/catalogues/classicDesigns'
import { pageClasses } from '../../records/classic/pageDesign'
import type { ServiceApp, ServiceEnv } from '../../app'
import { requireOwnPage } from '../../session'
import { originOf } from '../webForm'
import { requireClassicSession } from './classic'

const { themes, backgrounds, colors, fonts, presets } = designCatalogue

/**
 * Ids are compared as text, so "7" finds the entry 7, but "07" and "7.0" find nothing.
 */
function found<Entry extends { id: number }>(list: Entry[], id: string): Entry | undefined {
  return list.find((entry) => String(entry.id) === id)
}

/**
 * The fields to merge into the design; undefined or false means that the value is refused.
 */
type Choose = (value: string) => Partial<DesignChoices> | undefined | false

/** The change for each parameter of a design URL. Unknown ids are ignored. */
const choices: Record<string, Record<string, Choose>> = {
  templates: {
    // Only positive ids count here, so "-1" is refused even if the list has such a theme. "etid"
    // below takes any id in the list, and sets fields of its own.
    tid: (id) => {
      const theme = Number(id) > 0 && found(themes, id)
      return theme && { theme: theme.id, themeclass: theme.class }
    },
    etid: (id) => {
      const theme = found(themes, id)
      return theme && { etheme: theme.id, ethemeclass: theme.class }
    },
  },
  background: {
    // ownLevel is spread first, here and in the entries below, so the fields named after it win
    // over any of the same name.
    bid: (id) => {
      const entry = found(backgrounds, id)
      return (
        entry && { ...ownLevel, background: entry.id, backgroundclass: entry.class, pattern: entry.pattern }
      )
    },
  },
  colors: {
    cid: (id) => {
      const entry = found(colors, id)
      return entry && { ...ownLevel, color: entry.id, colorclass: entry.class }
    },
  },
  font: {
    fid: (id) => {
      const entry = found(fonts, id)
      return entry && { ...ownLevel, font: entry.id, fontclass: entry.class }
    },
  },
  item_layout: {
    // Any other text, such as "ROUND", gives false and so a 422.
    item_layout: (layout) => (layout === 'GRID' || layout === 'LIST') && { ...ownLevel, item_layout: layout },
  },
  preset: {
    pid: (id) => {
      const preset = found(presets, id)
      return preset && presetChoices(preset)
    },
  },
}

const unknown = (context: Context) => context.json({ message: 'There is no such design.' }, 422)

function changeCover(context: Context<ServiceEnv>, field: 'fill' | 'slideshow', value?: string) {
  const { customcover } = context.var.couple.classic.designselection
  // Needs a custom cover with an id, and exactly "0" or "1". A missing parameter becomes an empty
  // text and is refused too.
  if (!customcover?.id || !['0', '1'].includes(value ?? '')) return unknown(context)
  customcover[field] = Number(value)
  return context.json({ message: 'OK' })
}

/** Changes of the classic page's design, and the preview of the page. */
export function classicDesignRoutes(app: ServiceApp): void {
  for (const [address, parameters] of Object.entries(choices)) {
    app.get(`/SendInfo/${address}`, requireOwnPage, (context) => {
      const { couple } = context.var
      // Takes the first parameter of the table that has a non-empty value: with "tid=3&etid=5",
      // only tid is applied. If there is none, "choose" is undefined and the request ends in the
      // 422 below.
      const [name = '', choose] = Object.entries(parameters).find(([one]) => context.req.query(one)) ?? []
      const changes = choose?.(context.req.query(name) ?? '')
      if (!changes) return unknown(context)
      // Merges in place, so fields that the choice does not name keep their values.
      Object.assign(couple.classic.designselection, changes)
      couple.classic.isDesigned = true
      return context.json({ message: 'OK' })
    })
  }
  app.post('/SendInfo/fillcover', (context) => changeCover(context, 'fill', context.req.query('fill')))
  app.get('/SendInfo/toggleslideshow', requireOwnPage, (context) =>
    changeCover(context, 'slideshow', context.req.query('show')),
  )

  // Unlike a guest's page, this one is drawn with isCouple, which brings the hints for content
  // that is still missing.
  app.get('/GetPreviewData', requireClassicSession, (context) => {
    const { couple } = context.var
    const origin = originOf(context)
    return context.json({
      customcover: couple.classic.designselection.customcover ?? null,
      allthemestyles: `<style id="allthemestyles">${classicPageStyle(origin)}</style>`,
      bodyClass: pageClasses(couple),
      bodyHTML: classicPageMarkup(couple, { origin, isCouple: true }),
    })
  })
}
