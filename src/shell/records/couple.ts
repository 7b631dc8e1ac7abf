import { defineRecord, flagOrNull, textOrNull, type RecordOf } from '../guards/defineRecord'

/** A picture that the couple has uploaded. */
export interface UserImage {
  id: number
  userid: number
  rid: number
}

/** A flag that the server stores for the couple. For most of them, only the presence of the key counts. */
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
