import type { TripPreset } from './classicSetup'

/** The couple's own cover photo. */
export interface CustomCover {
  /** Missing or 0 if there is no photo. */
  id?: number | string | null
  url?: string
  /** The visible part: 0 is the top of the photo, 100 the bottom. */
  position?: number
  /** 1: the photo fills the cover. */
  fill?: number
  /** 0: the page shows no slideshow. */
  slideshow?: number
}

/** A level of the design catalogue. 4 is for everything that the couple has chosen itself. */
interface Levels {
  enabledlevel: number
  enabledlevelclass: string
  previewlevel: number
  previewlevelclass: string
}

/** The fields of the design editor: ids and the corresponding style classes. */
export interface DesignChoices extends Levels {
  /** The cover of level 3. */
  theme: number
  themeclass: string
  /** The cover of every other level; -1 for the couple's own photo. */
  etheme: number
  ethemeclass: string
  background: number
  backgroundclass: string
  /** 1 for a background with a pattern. */
  pattern: number
  color: number
  colorclass: string
  font: number
  fontclass: string
  item_layout?: ItemLayout
}

export type ItemLayout = 'GRID' | 'LIST'

/** The saved look of the classic page. */
export interface DesignSelection extends DesignChoices {
  /** Whether guests' comments are shown. */
  guestbook?: boolean
  customcover?: CustomCover | null
}

export interface DesignEntry {
  id: number
  /** Has no "-" in it. */
  class: string
  name: string
}

export interface DesignTheme extends DesignEntry {
  /** Class of a decoration within the tile. */
  adornclass?: string
}

export interface DesignBackground extends DesignEntry {
  pattern: number
}

/** Colours are hexadecimal, without "#". */
export interface DesignColors extends DesignEntry {
  c1: string
  c2: string
  c3: string
  color1: string
  color2: string
  color3: string
}

/** Cover, background, colours and font that go together. */
export interface DesignPreset extends TripPreset {
  id: number
  name: string
  bclass: string
  backgroundid: number
  pattern: number
  cclass: string
  colorid: number
  c1: string
  c2: string
  c3: string
  fclass: string
  fontid: number
}

export interface DesignCatalogue {
  levels: DesignEntry[]
  themes: DesignTheme[]
  backgrounds: DesignBackground[]
  colors: DesignColors[]
  fonts: DesignEntry[]
  presets: DesignPreset[]
}
