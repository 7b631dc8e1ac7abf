/*
 * Checks the design records at run time: the ids chosen for a website, and the catalogue entries
 * with such ids. Each type is derived from its guard, so a field changed in the guard changes in
 * the type too. Records refer to each other by id alone, and no guard here checks that the entry
 * exists.
 */
import {
  isAnything,
  isBoolean,
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  orElse,
  shape,
  type Checked,
} from '../guards/shape'

/** The design of the website: published, and as a draft. */
export const isSiteTheme = shape({
  font_id: isNumberOrNull,
  color_id: isNumberOrNull,
  style_id: isNumberOrNull,
  draft_font_id: isNumberOrNull,
  draft_color_id: isNumberOrNull,
  draft_style_id: isNumberOrNull,
})
export type SiteTheme = Checked<typeof isSiteTheme>

/**
 * Leaves out the draft ids. Unlike the ids of a `Theme`, these can be `null`.
 */
export type DesignMix = Pick<SiteTheme, 'font_id' | 'color_id' | 'style_id'>

/** A ready-made mix of a style, a colour scheme and a font pair. */
export const isTheme = shape({
  id: isNumber,
  name: isText,
  thumbnail_url: isTextOrNull,
  style_id: isNumber,
  color_id: isNumber,
  font_id: isNumber,
})
export type Theme = Checked<typeof isTheme>

export const isSiteStyle = shape({
  id: isNumber,
  name: isText,
  thumbnail_url: isTextOrNull,
  css_file_name: isText,
})
export type SiteStyle = Checked<typeof isSiteStyle>

/**
 * `sort_order` falls back to 0, so several schemes may share a position.
 */
export const isColorScheme = shape({
  id: isNumber,
  /** Two colour names joined by "/" or "over". */
  name: isText,
  label_color: isText,
  text_color: isText,
  active: isBoolean,
  sort_order: orElse(isNumber, 0),
  css_file_name: isText,
})
export type ColorScheme = Checked<typeof isColorScheme>

/**
 * The secondary name and face are checked separately, so one can be `null` without the other.
 */
export const isFontPair = shape({
  id: isNumber,
  name: isText,
  secondary_name: isTextOrNull,
  primary_font_face: isText,
  secondary_font_face: isTextOrNull,
  css_file_name: isText,
})
export type FontPair = Checked<typeof isFontPair>

export const isDesignCategory = shape({
  id: isNumber,
  name: isText,
})
export type DesignCategory = Checked<typeof isDesignCategory>

/**
 * Pairs a style with a colour scheme. `id` is accepted in any form, so don't rely on its type.
 */
export const isStyleColorRecommendation = shape({
  id: isAnything,
  style_id: isNumber,
  color_id: isNumber,
})
export type StyleColorRecommendation = Checked<typeof isStyleColorRecommendation>
