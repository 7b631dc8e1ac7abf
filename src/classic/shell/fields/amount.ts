const LEAST = 1

/** A field that may stay empty takes any number. */
export const isAmount = (text: string, allowEmpty = false) =>
  allowEmpty ? !Number.isNaN(Number(text)) : Number(text) >= LEAST
