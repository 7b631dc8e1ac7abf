/*
 * Builds the catalogue of website designs from short literal lists. Ids are not written down: they
 * come from a row's position, starting at 1, and file names for thumbnails and CSS are derived
 * from display names. The themes and the style and color recommendations both come from one list
 * of mixes, which refers to styles, colors and fonts by those ids.
 */
import type {
  ColorScheme,
  DesignCategory,
  FontPair,
  PremadeCover,
  SiteStyle,
  StyleColorRecommendation,
  Theme,
} from '@/shell/records/website'

const thumbnail = (name: string) => `/assets/img/site-themes/thumbnails/${name}.jpg`
/**
 * Each run of other characters becomes one hyphen, so 'Ink/Ivory' gives ink-ivory. Renaming a
 * design therefore also changes the files it points to.
 */
const fileName = (name: string) => name.toLowerCase().replaceAll(/\W+/g, '-')

export const styles: SiteStyle[] = [
  'Plain Linen',
  'Wildflowers',
  'Coastline',
  'Mountain Lodge',
  'City Lights',
].map((name, index) => ({
  id: index + 1,
  name,
  thumbnail_url: index === 0 ? null : thumbnail(fileName(name)),
  css_file_name: fileName(name),
}))

const schemes: [name: string, label: string, text: string][] = [
  ['Sea over Sand', '#27749e', '#ffffff'],
  ['Ink/Ivory', '#22313a', '#fbf3ec'],
  ['Blush over Plum', '#f3c7ae', '#5a2a43'],
  ['Sage/Cream', '#8fa58a', '#22313a'],
  ['Terracotta over Olive', '#c4694a', '#ffffff'],
  ['Neon/Black', '#00ff9c', '#000000'],
]

/**
 * Sort orders go up in tens: 10, 20, 30. The inactive scheme is picked by its exact name, so a
 * rename would activate it.
 */
export const colors: ColorScheme[] = schemes.map(([name, label_color, text_color], index) => ({
  id: index + 1,
  name,
  label_color,
  text_color,
  active: name !== 'Neon/Black',
  sort_order: (index + 1) * 10,
  css_file_name: fileName(name),
}))

const pairs: [primary: string, secondary: string, fallback: string][] = [
  ['Georgia', 'Verdana', 'serif'],
  ['Palatino', 'Trebuchet MS', 'serif'],
  ['Brush Script MT', 'Gill Sans', 'cursive'],
  ['Didot', 'Futura', 'serif'],
]

export const fonts: FontPair[] = pairs.map(([name, secondary_name, fallback], index) => ({
  id: index + 1,
  name,
  secondary_name,
  primary_font_face: `'${name}', ${fallback}`,
  secondary_font_face: `'${secondary_name}', sans-serif`,
  css_file_name: fileName(`${name} ${secondary_name}`),
}))

/**
 * The numbers are positions counted from 1, so new styles, schemes and font pairs belong at the
 * end of their lists. 'Harbour Evening' with 3, 1, 1 means Coastline, Sea over Sand and Georgia
 * with Verdana.
 */
const mixes: [name: string, style: number, color: number, font: number][] = [
  ['Harbour Evening', 3, 1, 1],
  ['Classic White', 1, 2, 4],
  ['Garden Party', 2, 3, 3],
  ['Forest Walk', 4, 4, 2],
  ['Rooftop', 5, 2, 1],
  ['Tuscan Table', 2, 5, 2],
]

export const themes: Theme[] = mixes.map(([name, style_id, color_id, font_id], index) => ({
  id: index + 1,
  name,
  thumbnail_url: name === 'Classic White' ? null : thumbnail(fileName(name)),
  style_id,
  color_id,
  font_id,
}))

/**
 * Numbering restarts in each list, so an id identifies a category only together with its list.
 */
const categories = (...names: string[]): DesignCategory[] =>
  names.map((name, index) => ({ id: index + 1, name }))

export const color_categories = categories('Light', 'Dark', 'Warm')
export const font_categories = categories('Serif', 'Script', 'Modern')
export const style_categories = categories('Nature', 'City', 'Plain')
export const theme_categories = categories('Summer', 'Winter', 'All year')

export const style_color_recommendations: StyleColorRecommendation[] = mixes.map(
  ([, style_id, color_id], index) => ({
    id: index + 1,
    style_id,
    color_id,
  }),
)

/**
 * Scenes repeat, and the position keeps their paths distinct: the first coast is coast-1 and the
 * second coast-6.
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
