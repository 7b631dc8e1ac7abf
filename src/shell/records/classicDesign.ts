import { defineRecord, part, text, type RecordOf } from '../guards/defineRecord'
import {
  ifUsable,
  isCode,
  isIdOrNull,
  isNumber,
  isSwitch,
  isText,
  listOf,
  oneOf,
  optional,
  orElse,
  shape,
  shownListOf,
  type Checked,
  type CheckedFields,
} from '../guards/shape'

/** The couple's own cover photo. */
export const isCustomCover = shape({
  /** `null` or 0 if there is no photo. */
  id: isIdOrNull,
  url: optional(isText),
  /** The visible part: 0 is the top of the photo, 100 the bottom. */
  position: optional(ifUsable(isNumber)),
  /** The photo fills the cover. */
  fill: optional(isSwitch),
  /** The page shows its slideshow, which is usual. */
  slideshow: optional(orElse(isSwitch, true)),
})
export type CustomCover = Checked<typeof isCustomCover>

export type ItemLayout = 'GRID' | 'LIST'

/** Ids from the design catalogue. Nothing has the id 0. */
const designId = { check: ifUsable(isNumber, 0), empty: 0 }

/** The saved look of the classic page: ids from the catalogue, and the corresponding style classes. */
export const designSelection = defineRecord({
  /** Levels of the design catalogue. 4 is for everything that the couple has chosen itself. */
  enabledlevel: designId,
  enabledlevelclass: text,
  previewlevel: designId,
  previewlevelclass: text,
  /** The cover of level 3. */
  theme: designId,
  themeclass: text,
  /** The cover of every other level; -1 for the couple's own photo. */
  etheme: designId,
  ethemeclass: text,
  background: designId,
  backgroundclass: text,
  /** 1 for a background with a pattern. */
  pattern: designId,
  color: designId,
  colorclass: text,
  font: designId,
  fontclass: text,
  item_layout: { check: ifUsable<ItemLayout>(oneOf('GRID', 'LIST')), empty: null as ItemLayout | null },
  /** Whether guests' comments are shown. */
  guestbook: { check: orElse(isSwitch, true), empty: true },
  customcover: { check: ifUsable(isCustomCover), empty: null as CustomCover | null },
})
export type DesignSelection = RecordOf<typeof designSelection>

/** The fields of the design editor. */
export type DesignChoices = Omit<DesignSelection, 'guestbook' | 'customcover'>

const entry = {
  id: isNumber,
  /** Has no "-" in it. */
  class: isCode,
  name: isText,
}
export type DesignEntry = CheckedFields<typeof entry>

const isTheme = shape({
  ...entry,
  /** Class of a decoration within the tile. */
  adornclass: optional(isText),
})
export type DesignTheme = Checked<typeof isTheme>

const isBackground = shape({ ...entry, pattern: ifUsable(isNumber, 0) })
export type DesignBackground = Checked<typeof isBackground>

/** Colours are hexadecimal, without "#". */
const colors = { c1: isText, c2: isText, c3: isText }
const isColors = shape({ ...entry, ...colors, color1: isText, color2: isText, color3: isText })
export type DesignColors = Checked<typeof isColors>

/** Cover, background, colours and font that go together. Those with a name for the set-up are its kinds of trip. */
const isPreset = shape({
  id: isNumber,
  name: isText,
  setupname: isText,
  setuporder: ifUsable(isNumber, 0),
  /** The cover. Its class is the name of its picture. */
  templateid: isNumber,
  tclass: isText,
  backgroundid: isNumber,
  bclass: isText,
  pattern: ifUsable(isNumber, 0),
  colorid: isNumber,
  cclass: isText,
  ...colors,
  fontid: isNumber,
  fclass: isText,
})
export type DesignPreset = Checked<typeof isPreset>

const entries = <T>(check: Parameters<typeof listOf<T>>[0]) => ({
  check: shownListOf(check),
  empty: [] as T[],
})

export const designCatalogue = part({
  levels: entries(shape(entry)),
  themes: entries(isTheme),
  backgrounds: entries(isBackground),
  colors: entries(isColors),
  fonts: entries(shape(entry)),
  presets: entries(isPreset),
})
export type DesignCatalogue = typeof designCatalogue.empty
