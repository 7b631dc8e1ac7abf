/** A picture that the couple has uploaded. */
export interface UserImage {
  id: number
  userid: number
  rid: number
}

/** A fact that the server remembers about the couple; mostly only the key's presence counts. */
export interface UserAttribute {
  attribute_key: string
  attribute_value: string
}

/** The design of the classic registry page. */
export interface PremiumSetting {
  customized: boolean
  theme_name: string
  template_image: string | null
  /** Takes precedence over `template_image`. */
  etemplate_image: string | null
}
