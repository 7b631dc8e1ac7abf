import { escaped } from './wordmark'

const colours: [card: string, shade: string, ink: string][] = [
  ['#27749e', '#1d5c7e', '#fbf3ec'],
  ['#1d7d80', '#175f62', '#fbf3ec'],
  ['#f3c7ae', '#e8a998', '#1d5c7e'],
  ['#f7ebe5', '#f3dcc9', '#1d5c7e'],
  ['#8fb9c8', '#7ba7ba', '#17455f'],
]

/** Wraps the words to lines that fit on the card. */
function linesOf(name: string): string[] {
  const lines: string[] = []
  for (const word of name.split(' ')) {
    const longer = `${lines.at(-1) ?? ''} ${word}`.trim()
    if (lines.length > 0 && longer.length <= 12) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines
}

/** A sample gift card: the name of the brand in large letters. */
export function drawBrandCard(id: number, name: string): string {
  const [card, shade, ink] = colours[id % colours.length]!
  const lines = linesOf(name)
  const size = Math.min(190, 600 / lines.length, 1750 / Math.max(...lines.map(({ length }) => length)))
  const top = 400 - (lines.length - 1) * size * 0.55 + size * 0.33
  const texts = lines.map((line, at) => `<text x="600" y="${top + at * size * 1.1}">${escaped(line)}</text>`)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="800" viewBox="0 0 1200 800" preserveAspectRatio="xMidYMid slice">
<rect width="1200" height="800" fill="${card}"/>
<path d="M0 ${520 + (id % 4) * 30}Q420 ${380 + (id % 3) * 50} 1200 ${640 - (id % 5) * 30}V800H0Z" fill="${shade}"/>
<circle cx="${980 + (id % 3) * 60}" cy="90" r="150" fill="${shade}" opacity=".6"/>
<g fill="${ink}" font-family="Georgia, serif" font-size="${size}" text-anchor="middle">${texts.join('')}</g>
</svg>`
}
