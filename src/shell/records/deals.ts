import { isCode, isNumber, isNumberOrNull, isText, isTextOrNull, shape, type Checked } from '../guards/shape'

/** A partner offer on the dashboard. */
export const isDeal = shape({
  id: isNumber,
  /** `title`, `subtitle` and `body` are markup. */
  title: isCode,
  subtitle: isTextOrNull,
  body: isTextOrNull,
  /** Path on the uploads host, without a leading "/". */
  img_src: isText,
  button_url: isTextOrNull,
  button_text: isTextOrNull,
  /** Set if the offer has personal codes. */
  code_group_id: isNumberOrNull,
  tracking_pixel: isTextOrNull,
})
export type DashDeal = Checked<typeof isDeal>
