/** The first characters of a text, without half an emoji at the cut. */
export const beginningOf = (text: string, length: number) =>
  text.slice(0, length).replace(/[\ud800-\udbff]$/, '')
