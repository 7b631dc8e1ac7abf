const LONGEST = 28

/** A title as a tile has room for it. */
export const shortTitle = (title: string) =>
  title.length > LONGEST ? `${title.slice(0, LONGEST - 3).trimEnd()}...` : title
