const LONGEST = 28

/** Shortens a title for a tile. */
export const shortTitle = (title: string) =>
  title.length > LONGEST ? `${title.slice(0, LONGEST - 3).trimEnd()}...` : title
