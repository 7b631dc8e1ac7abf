import type { TextTable } from '@/shell/records/classic'
import { formTexts } from './forms'
import { shellTexts } from './shell'

/** Every text of the classic pages. Each area keeps its own in a file of its name and joins them here. */
export const texts: TextTable = {
  ...formTexts,
  ...shellTexts,
}
