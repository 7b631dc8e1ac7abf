/** The most characters of texts that can be typed in more than one place. */
export const LONGEST_NAME = 50
export const LONGEST_GREETING = 1000
export const LONGEST_DATE_NOTE = 100

/** A text that was stored without the limit may stay as long as it is. */
export const limitFor = (longest: number, stored: string | null | undefined) =>
  Math.max(longest, stored?.length ?? 0)
