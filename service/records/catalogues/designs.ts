/*
 * Builds the design catalogue: styles, colour schemes, font pairs, themes that combine them,
 * categories and covers. Ids are not stored anywhere; they are positions in the source lists,
 * counted from 1. The mixes refer to styles, colours and fonts by these numbers, so reordering or
 * inserting entries in looks, palettes or fontPairs changes what a theme looks like. New entries
 * belong at the end.
 */
import type {
  ColorScheme,
  DesignCategory,
  DesignMix,
  FontPair,
  SiteStyle,
  StyleColorRecommendation,
  Theme,
} from '@/shell/records/designs'
import type { PremadeCover } from '@/shell/records/website'
import { faceOf, fontPairs } from '../../design/typefaces'
import { looks } from '../../design/looks'
import { palettes } from '../../design/palettes'

/**
 * Each run of characters other than ASCII letters, digits and underscores becomes one dash, so
 * "Black & White" gives "black-white". Renaming an entry therefore also changes the CSS file it
 * asks for.
 */
const fileName = (name: string) => name.toLowerCase().replaceAll(/\W+/g, '-')
const thumbnail = (kind: string, id: number) => `/assets/img/site-themes/thumbnails/${kind}/${id}.svg`

export const styles: SiteStyle[] = looks.map(({ name }, index) => ({
  id: index + 1,
  name,
  thumbnail_url: thumbnail('style', index + 1),
  css_file_name: fileName(name),
}))

/**
 * Retired palettes stay in the list as inactive, which keeps the ids of the later ones in place.
 * The sort order goes up in tens: 10, 20, 30.
 */
export const colors: ColorScheme[] = palettes.map(({ name, paperAlt, accent, isRetired }, index) => ({
  id: index + 1,
  name,
  label_color: paperAlt,
  text_color: accent,
  active: !isRetired,
  sort_order: (index + 1) * 10,
  css_file_name: fileName(name),
}))

export const fonts: FontPair[] = fontPairs.map(([name, secondary_name], index) => ({
  id: index + 1,
  name,
  secondary_name,
  primary_font_face: faceOf(name),
  secondary_font_face: faceOf(secondary_name),
  css_file_name: fileName(`${name} ${secondary_name}`),
}))

/**
 * The numbers are ids from styles, colors and fonts. "Harbour Evening" is style 3 with colour 1
 * and font pair 1.
 */
const mixes: [name: string, style: number, color: number, font: number][] = [
  ['Harbour Evening', 3, 1, 1],
  ['Classic White', 1, 2, 4],
  ['Garden Party', 2, 3, 2],
  ['Forest Walk', 4, 4, 6],
  ['Rooftop', 5, 6, 5],
  ['Tuscan Table', 6, 5, 3],
  ['Lavender Field', 2, 7, 4],
  ['Winter Stars', 7, 8, 2],
]

export const themes: (Theme & DesignMix)[] = mixes.map(([name, style_id, color_id, font_id], index) => ({
  id: index + 1,
  name,
  thumbnail_url: thumbnail('theme', index + 1),
  style_id,
  color_id,
  font_id,
}))

/**
 * Numbering starts again at 1 for each list, so a category id only has a meaning together with its
 * list.
 */
const categories = (...names: string[]): DesignCategory[] =>
  names.map((name, index) => ({ id: index + 1, name }))

export const color_categories = categories('Light', 'Dark', 'Warm')
export const font_categories = categories('Serif', 'Script', 'Modern')
export const style_categories = categories('Nature', 'City', 'Plain')
export const theme_categories = categories('Summer', 'Winter', 'All year')

/**
 * Uses the same rows as the themes, so recommendation 4 pairs style 4 with colour 4, just as theme
 * 4 does.
 */
export const style_color_recommendations: StyleColorRecommendation[] = mixes.map(
  ([, style_id, color_id], index) => ({
    id: index + 1,
    style_id,
    color_id,
  }),
)

/**
 * Scenes repeat, and the position keeps the file names apart: the two coast covers are coast-1 and
 * coast-6.
 */
export const premade_covers: PremadeCover[] = [
  'coast',
  'lake',
  'mountains',
  'city',
  'table',
  'coast',
  'mountains',
  'lake',
  'city',
].map((scene, index) => ({
  id: index + 1,
  thumbnail_path: `/_assets/images/covers/thumbnails/${scene}-${index + 1}.jpg`,
  image_path: `/_assets/images/covers/${scene}-${index + 1}.jpg`,
}))
