/** The first characters of a text, without splitting an emoji. */
export const beginningOf = (text: string, length: number) =>
  text.slice(0, length).replace(/[\ud800-\udbff]$/, '')
