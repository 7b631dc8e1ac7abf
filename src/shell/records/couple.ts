import { defineRecord, flag, textOrNull, type RecordOf } from '../guards/defineRecord'
import { isAnything, isNumber, isNumberOrNull, isText, shape, type Checked } from '../guards/shape'

/** A picture that the couple has uploaded. */
export const isUserImage = shape({
  /** Some responses lack one of these. */
  id: isNumberOrNull,
  userid: isNumberOrNull,
  /** Part of the file names, different for each picture. */
  rid: isNumber,
})
export type UserImage = Checked<typeof isUserImage>

/** A flag that the server stores for the couple. For most of them, only the presence of the key counts. */
export const isUserAttribute = shape({
  attribute_key: isText,
  attribute_value: isAnything,
})
export type UserAttribute = Checked<typeof isUserAttribute>

/** The design of the classic registry page. */
export const premiumSetting = defineRecord({
  customized: flag,
  theme_name: textOrNull,
  template_image: textOrNull,
  /** Takes precedence over `template_image`. */
  etemplate_image: textOrNull,
})
export type PremiumSetting = RecordOf<typeof premiumSetting>
