import { defineRecord, flagOrNull, textOrNull, type RecordOf } from '../guards/defineRecord'

/** A picture that the couple has uploaded. */
export interface UserImage {
  id: number
  userid: number
  rid: number
}

/** A fact that the server remembers about the couple; mostly only the key's presence counts. */
export interface UserAttribute {
  attribute_key: string
  attribute_value: string | null
}

/** The design of the classic registry page. */
export const premiumSetting = defineRecord({
  customized: flagOrNull,
  theme_name: textOrNull,
  template_image: textOrNull,
  /** Takes precedence over `template_image`. */
  etemplate_image: textOrNull,
})
export type PremiumSetting = RecordOf<typeof premiumSetting>
