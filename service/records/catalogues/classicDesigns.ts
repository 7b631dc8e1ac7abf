/*
 * Builds the catalogue of designs for the classic page and the selection that a couple starts
 * with. Covers are listed here, while colours, fonts and backgrounds are derived from the shared
 * design tables. The presets then join them by name into ids and classes. All this happens once,
 * when the module loads, so the lists must be defined before the presets. startDesign picks a
 * preset and spreads its choices into a full selection.
 */
import type {
  DesignCatalogue,
  DesignEntry,
  DesignPreset,
  DesignSelection,
  DesignTheme,
} from '@/shell/records/classicDesign'
import { grounds } from '../../design/classicPage/grounds'
import { palettes } from '../../design/palettes'
import { fontPairs } from '../../design/typefaces'
import { styles } from './designs'

/** A cover of the classic page: a stock picture or the frieze of a website style. */
export interface Cover extends DesignTheme {
  /** The website style that provides ornament, frieze and corners. */
  look: string
  /**
   * If false, the frieze of `look` is drawn instead, and the thumbnail is that of the website
   * style.
   */
  hasPicture: boolean
  /** The picture is seamless, so it is repeated instead of scaled. */
  goesOn?: boolean
  /** The class for the thumbnail. */
  thumbnail: string
}

/**
 * The class is also the file name of the thumbnail: "coast" gives coast_320.jpg. Without a
 * picture, `look` must equal a style's name, or the thumbnail stays empty.
 */
const cover = (id: number, className: string, name: string, look: string, hasPicture = true): Cover => ({
  id,
  class: className,
  name,
  look,
  hasPicture,
  adornclass: hasPicture ? undefined : 'page_drawing',
  thumbnail: hasPicture
    ? `/_assets/images/c/bg/${className}_320.jpg`
    : (styles.find((style) => style.name === look)?.thumbnail_url ?? ''),
})

/**
 * These ids are fixed and not positions, so the order can change. Presets refer to a cover by the
 * start of its name.
 */
export const covers: Cover[] = [
  cover(23, 'coast', 'Out to Sea', 'Coastline'),
  cover(31, 'mountains', 'High Country', 'Mountain Lodge'),
  cover(40, 'lake', 'By the Lake', 'Mountain Lodge'),
  cover(12, 'city', 'City Break', 'City Lights'),
  { ...cover(27, 'table', 'Long Table', 'Olive Grove'), goesOn: true },
  cover(51, 'meadow', 'Wildflowers', 'Wildflowers', false),
  cover(52, 'garland', 'Garlands', 'Olive Grove', false),
  cover(53, 'starlight', 'Starlight', 'Starlight', false),
]

/**
 * Used for classes, so names in one list need different first words: "High Country" gives "high".
 */
const firstWord = (name: string) => /^\w+/.exec(name)?.[0].toLowerCase() ?? ''
/**
 * The catalogue has colours without their "#".
 */
const hex = (color: string) => color.slice(1)

/**
 * The id is taken before retired palettes are dropped, so the others keep theirs: if the second is
 * retired, the third still has id 3.
 */
const colors = palettes.flatMap(({ name, accent, paperAlt, ink, isRetired }, index) => {
  const [color1, color2, color3] = [hex(accent), hex(paperAlt), hex(ink)]
  const shown = { c1: color1, c2: color2, c3: color3, color1, color2, color3 }
  return isRetired ? [] : { id: index + 1, class: `color_${firstWord(name)}`, name, ...shown }
})

/**
 * "DM Serif Display" becomes font_dmserifdisplay. The id is the position in fontPairs, so a new
 * pair belongs at the end if existing ids are to stay.
 */
const fonts: DesignEntry[] = fontPairs.map(([name], index) => ({
  id: index + 1,
  class: `font_${name.toLowerCase().replaceAll(' ', '')}`,
  name,
}))

const backgrounds = grounds.map(({ name, pattern }, index) => ({
  id: index + 1,
  class: `ground_${firstWord(name)}`,
  name,
  pattern: pattern ? 1 : 0,
}))

/**
 * Id 4 and its class are repeated in ownLevel and startDesign and must agree with them.
 */
const levels: DesignEntry[] = [
  { id: 0, class: 'level_plain', name: 'Plain' },
  { id: 3, class: 'level_theme', name: 'Theme' },
  { id: 4, class: 'level_custom', name: 'Your Design' },
]

/**
 * The start of a name is enough, and the first match wins, so the order counts if two names begin
 * alike. A mix with an unknown name throws while the module loads, not when a couple opens the
 * page.
 */
function named<Entry extends DesignEntry>(list: Entry[], name: string): Entry {
  const entry = list.find((one) => one.name.startsWith(name))
  if (!entry) throw new RangeError(`No design is called ${name}`)
  return entry
}

/**
 * Presets of cover, background, colours and font. Those with a name for the set-up are its kinds of trip, in this
 * order.
 */
const mixes: [name: string, cover: string, ground: string, colors: string, font: string, trip?: string][] = [
  ['Harbour Morning', 'Out to Sea', 'Waves', 'Sea', 'Baskervville', 'Relaxing on the Beach'],
  ['Hut to Hut', 'High Country', 'Plain', 'Pine', 'Fraunces', 'Adventure Outdoors'],
  ['Last Tram Home', 'City Break', 'Linen', 'Ink', 'Josefin Sans', 'Exploring Cities'],
  ['Sunday Lunch', 'Long Table', 'Leaves', 'Terracotta', 'DM Serif Display', 'Food & Wine'],
  ['Still Water', 'By the Lake', 'Tinted', 'Violet', 'Cormorant Garamond'],
  ['Garden Party', 'Wildflowers', 'Blossoms', 'Plum', 'Parisienne'],
  ['Evening Toast', 'Garlands', 'Tinted', 'Champagne', 'Cormorant Garamond'],
  ['Under the Stars', 'Starlight', 'Stars', 'Gold', 'Parisienne'],
]

/**
 * Mixes with a trip are at the top of the list, so their setuporder runs from 1 to 4 without gaps;
 * the others have 0.
 */
const presets = mixes.map(([name, coverName, ground, colorName, font, trip = ''], index): DesignPreset => {
  const [theme, background] = [named(covers, coverName), named(backgrounds, ground)]
  const [color, { id: fontid, class: fclass }] = [named(colors, colorName), named(fonts, font)]
  return {
    id: index + 1,
    name,
    tclass: theme.class,
    templateid: theme.id,
    bclass: background.class,
    backgroundid: background.id,
    pattern: background.pattern,
    cclass: color.class,
    colorid: color.id,
    c1: color.c1,
    c2: color.c2,
    c3: color.c3,
    fclass,
    fontid,
    setupname: trip,
    setuporder: trip ? index + 1 : 0,
  }
})

/**
 * The themes are copied field by field, which keeps look, thumbnail and the other internal fields
 * out of the catalogue. The couple's own photo has id -1 and no entry in `covers`.
 */
export const designCatalogue: DesignCatalogue = {
  levels,
  themes: [
    ...covers.map(({ id, class: className, name, adornclass }) => ({
      id,
      class: className,
      name,
      adornclass,
    })),
    { id: -1, class: 'customcover', name: 'Your Photo' },
  ],
  backgrounds,
  colors,
  fonts,
  presets,
}

/** Parts that the couple chooses have their own level. */
export const ownLevel = { previewlevel: 4, previewlevelclass: 'level_custom' }

/** The fields that change when a preset is chosen. */
export const presetChoices = (preset: DesignPreset) => ({
  ...ownLevel,
  etheme: preset.templateid,
  ethemeclass: preset.tclass,
  background: preset.backgroundid,
  backgroundclass: preset.bclass,
  pattern: preset.pattern,
  color: preset.colorid,
  colorclass: preset.cclass,
  font: preset.fontid,
  fontclass: preset.fclass,
})

/** The initial design: that of the kind of trip, if the couple has chosen one. */
export function startDesign(trip?: unknown): DesignSelection {
  // `trip` is the id of a cover, not of a preset: "31" finds Hut to Hut. Each cover is in one mix
  // only, so the match is unique. A missing trip becomes NaN, matches nothing and gives the first
  // preset.
  const preset = presets.find(({ templateid }) => templateid === Number(trip)) ?? (presets[0] as DesignPreset)
  const choices = presetChoices(preset)
  // The cover is recorded twice, as theme and as etheme, and both start with the same value.
  return {
    enabledlevel: 4,
    enabledlevelclass: 'level_custom',
    theme: choices.etheme,
    themeclass: choices.ethemeclass,
    ...choices,
    item_layout: 'GRID',
    guestbook: true,
    customcover: null,
  }
}
