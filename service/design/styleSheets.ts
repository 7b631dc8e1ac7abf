import type { ChosenDesign } from '../records/websiteExtras'
import { styles } from '../records/catalogues/designs'
import { looks, styleSheet } from './looks'
import { colorSheet, palettes } from './palettes'
import { fontPairs, fontSheet } from './typefaces'

/** The records of the catalogue have ids from 1 on, in the order of the designs. */
export function byId<Entry>(list: Entry[], id: number): Entry {
  const entry = list[id - 1]
  if (entry === undefined) throw new RangeError(`No design has the id ${id}`)
  return entry
}

export const sheets = {
  font: (id: number, origin: string) => fontSheet(byId(fontPairs, id), origin),
  color: (id: number) => colorSheet(byId(palettes, id)),
  style: (id: number) => styleSheet(byId(looks, id), byId(styles, id).css_file_name),
}

export const wholeSheet = ({ font_id, color_id, style_id }: ChosenDesign, origin: string) =>
  sheets.font(font_id, origin) + sheets.color(color_id) + sheets.style(style_id)
