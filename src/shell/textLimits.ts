/** The maximum lengths of texts that can be edited on several screens. */
export const LONGEST_NAME = 50
export const LONGEST_GREETING = 1000
export const LONGEST_DATE_NOTE = 100

/** A stored text that exceeds the limit may keep its length. */
export const limitFor = (longest: number, stored: string | null | undefined) =>
  Math.max(longest, stored?.length ?? 0)
