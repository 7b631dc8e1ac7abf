export const escaped = (text: string) => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** A sample logo: the name of the brand between two lines. "\n" starts a new line. */
export function drawWordmark(name: string): string {
  const lines = name.toUpperCase().split('\n')
  const size = Math.min(lines.length > 1 ? 21 : 27, 260 / Math.max(...lines.map(({ length }) => length)))
  const top = 48 + size * 0.35 - (lines.length - 1) * size * 0.58
  const texts = lines.map((line, at) => `<text x="120" y="${top + at * size * 1.16}">${escaped(line)}</text>`)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 96">
<rect width="240" height="96" fill="#fff"/><path d="M100 15h40M100 81h40" stroke="#c48a6f" stroke-width="2"/>
<g fill="#2d3135" font-family="Georgia, serif" font-size="${size}" letter-spacing="1" text-anchor="middle">${texts.join('')}</g>
</svg>`
}
