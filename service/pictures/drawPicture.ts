/** Draws sample pictures. The same name always results in the same picture. */

const WIDTH = 1200
const HEIGHT = 800

type Random = () => number
type Point = [x: number, y: number]

/** A pseudo-random number generator with a seed (mulberry32). */
function seeded(text: string): Random {
  let state = 2166136261
  for (const letter of text) state = Math.imul(state ^ letter.charCodeAt(0), 16777619)
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}

const between = (random: Random, low: number, high: number) => Math.round(low + random() * (high - low))
const pick = <Value>(random: Random, values: readonly Value[]) =>
  values[Math.floor(random() * values.length)] as Value

/** The second color keeps the transition from blue to pink from turning grey. */
const skies = [
  ['#27749e', '#a5c9dc', '#f3c7ae', '#fbe9dd'],
  ['#5b9dbd', '#a3c9da', '#d8e9f0', '#fbf3ec'],
  ['#1d5c7e', '#a9b3cd', '#e8ae9c', '#f9d9c4'],
  ['#7fb3c9', '#cfe0e8', '#f7ebe5', '#fdf8f3'],
] as const

const rect = (x: number, y: number, width: number, height: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" ${more}/>`
const circle = (x: number, y: number, r: number, fill: string, opacity = 1) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" opacity="${opacity}"/>`
const shape = (points: Point[], fill: string, opacity = 1) =>
  `<path d="M${points.map((point) => point.join(' ')).join('L')}Z" fill="${fill}" opacity="${opacity}"/>`

function sky(random: Random): string {
  const [top, haze, middle, low] = pick(random, skies)
  const sun = { x: between(random, 250, 950), y: between(random, 260, 400) }
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${top}"/>
    <stop offset=".3" stop-color="${haze}"/><stop offset=".55" stop-color="${middle}"/><stop offset="1" stop-color="${low}"/></linearGradient>
    ${rect(0, 0, WIDTH, HEIGHT, 'url(#sky)')}
    ${circle(sun.x, sun.y, 150, '#fff6ea', 0.25)}${circle(sun.x, sun.y, 75, '#fff6ea', 0.9)}`
}

/** The outline of hills. */
function hills(random: Random, height: number, rise: number, fill: string): string {
  const step = WIDTH / 4
  let path = `M0 ${HEIGHT}V${height - between(random, 0, rise)}`
  for (let x = step; x <= WIDTH; x += step) {
    const y = height - between(random, 0, rise)
    path += `S${x - step / 2} ${y} ${x} ${y}`
  }
  return `<path d="${path}V${HEIGHT}Z" fill="${fill}"/>`
}

function peaks(random: Random, base: number, rise: number, fill: string, snow: boolean): string {
  let drawn = ''
  for (let x = -60; x < WIDTH + 200; x += between(random, 170, 290)) {
    const half = between(random, 190, 300)
    const top = base - between(random, rise * 0.55, rise)
    drawn += shape([[x - half, base], [x, top], [x + half, base]], fill) // prettier-ignore
    const cap = (base - top) * 0.24
    const slope = (half / (base - top)) * cap
    if (snow)
      drawn += shape([[x - slope, top + cap], [x, top], [x + slope, top + cap], [x + slope / 3, top + cap * 0.7], [x - slope / 4, top + cap * 1.1]], '#fffaf5', 0.92) // prettier-ignore
  }
  return drawn + rect(0, base - 1, WIDTH, HEIGHT - base + 1, fill)
}

function waves(random: Random, from: number): string {
  let drawn = ''
  for (let line = 0; line < 16; line++) {
    const y = from + 14 + line * line * 1.4
    const width = between(random, 60, 240)
    drawn += rect(between(random, -40, WIDTH), y, width, 3 + line / 4, '#fff6ea', 'opacity=".35" rx="3"')
  }
  return drawn
}

function boat(x: number, y: number): string {
  return `${shape([[x, y - 130], [x + 72, y - 14], [x, y - 14]], '#fffaf5')}${shape([[x - 8, y - 104], [x - 8, y - 14], [x - 50, y - 14]], '#f7dccd')}${shape([[x - 66, y - 4], [x + 82, y - 4], [x + 56, y + 22], [x - 42, y + 22]], '#1d5c7e')}` // prettier-ignore
}

function pines(random: Random, base: number, count: number): string {
  return Array.from({ length: count }, () => {
    const x = between(random, -20, WIDTH + 20)
    const tall = between(random, 90, 190)
    const layer = (top: number, low: number, half: number) =>
      shape([[x - half, low], [x, top], [x + half, low]], '#175f62') // prettier-ignore
    return layer(base - tall, base - tall * 0.35, tall * 0.2) + layer(base - tall * 0.7, base, tall * 0.27)
  }).join('')
}

const scenes = {
  coast: (random: Random) =>
    sky(random) +
    hills(random, 500, 70, '#8fb9c8') +
    rect(0, 470, WIDTH, 330, '#27749e') +
    waves(random, 470) +
    boat(between(random, 220, 900), between(random, 560, 630)) +
    `<path d="M0 800V${between(random, 690, 730)}Q${between(random, 350, 700)} 640 ${WIDTH} ${between(random, 740, 780)}V800Z" fill="#f3dcc9"/>`,

  mountains: (random: Random) =>
    sky(random) +
    peaks(random, 640, 330, '#7ba7ba', true) +
    peaks(random, 700, 210, '#3f7f9b', false) +
    hills(random, 720, 50, '#1d7d80') +
    pines(random, 770, 9),

  lake: (random: Random) =>
    sky(random) +
    peaks(random, 500, 250, '#6d9db2', true) +
    hills(random, 505, 40, '#1d7d80') +
    rect(0, 500, WIDTH, 300, '#5b9dbd') +
    waves(random, 500) +
    hills(random, 775, 30, '#1d7d80') +
    pines(random, 790, 5),

  table(random: Random) {
    const cloth = pick(random, ['#f7ebe5', '#e8f2f7', '#e4f5f5'])
    const plate = (x: number) =>
      circle(x, 520, 150, '#d9cec5', 0.5) + circle(x, 510, 150, '#fff') + circle(x, 510, 100, '#f1ece7')
    const food = [0, 1, 2, 3, 4].map(
      () =>
      circle(between(random, 270, 370), between(random, 460, 560), 26, pick(random, ['#d9856f', '#1d7d80', '#e9b872'])), // prettier-ignore
    )
    const flowers = Array.from(
      { length: 16 },
      () =>
      circle(between(random, 480, 720), between(random, 90, 250), between(random, 22, 46), pick(random, ['#e8a998', '#fffaf5', '#f3c7ae', '#7fb3b0'])), // prettier-ignore
    )
    return `${rect(0, 0, WIDTH, HEIGHT, cloth)}${rect(0, 380, WIDTH, 260, '#fff', 'opacity=".45"')}
      ${shape([[545, 220], [655, 220], [630, 400], [570, 400]], '#8fb9c8')}${flowers.join('')}
      ${plate(320)}${food.join('')}${plate(880)}${circle(880, 510, 46, '#e9b872')}
      ${circle(600, 620, 52, '#fff', 0.9)}${circle(600, 620, 36, '#c96f63', 0.8)}` // prettier-ignore
  },

  city(random: Random) {
    let houses = ''
    for (const [base, fill, low] of [
      [620, '#8fb9c8', 220],
      [720, '#3f7f9b', 120],
    ] as const)
      // prettier-ignore
      for (let x = -20; x < WIDTH; ) {
        const width = between(random, 80, 150)
        const top = base - between(random, low * 0.5, low * 1.5)
        houses += rect(x, top, width, HEIGHT - top, fill)
        houses += shape([[x - 6, top], [x + width / 2, top - 46], [x + width + 6, top]], '#c9806c') // prettier-ignore
        for (let y = top + 26; y < base; y += 54)
          for (let pane = x + 18; pane < x + width - 26; pane += 38)
            houses += rect(pane, y, 18, 28, random() > 0.45 ? '#ffe6bd' : '#1d5c7e', 'rx="3"')
        x += width + between(random, 2, 16)
      }
    return sky(random) + houses + rect(0, 735, WIDTH, 65, '#1d5c7e')
  },

  giftcard(random: Random) {
    const [card, bow] = pick(random, [
      ['#27749e', '#f3c7ae'],
      ['#1d7d80', '#fbf3ec'],
      ['#d99a86', '#1d5c7e'],
      ['#1d5c7e', '#e9b872'],
    ])
    return `${rect(0, 0, WIDTH, HEIGHT, '#fbf9f7')}<g transform="translate(-168 -114) scale(1.28)">
      ${rect(190, 165, 820, 500, '#2d3135', 'opacity=".12" rx="38"')}
      ${rect(190, 145, 820, 500, card, 'rx="38"')}${rect(430, 145, 44, 500, bow)}${rect(190, 300, 820, 44, bow)}
      ${[-1, 1].map((side) => `<ellipse cx="${452 + side * 78}" cy="280" rx="82" ry="44" transform="rotate(${side * -24} ${452 + side * 78} 280)" fill="${bow}" stroke="${card}" stroke-width="8"/>`).join('')}
      ${circle(452, 318, 34, bow)}${rect(700, 540, 240, 20, bow, 'rx="10" opacity=".7"')}${rect(780, 580, 160, 16, bow, 'rx="8" opacity=".5"')}</g>` // prettier-ignore
  },
}

type Scene = keyof typeof scenes
const sceneNames = Object.keys(scenes) as Scene[]
const landscapes = ['coast', 'mountains', 'lake', 'table', 'city'] as const

/**
 * The picture for a file name, such as "item_4711_3_l.jpg" ("_320" is a size) or, for a certain scene, "lake-2.jpg".
 */
export function drawPicture(name: string): string {
  const seed = name.replace(/(_([a-z]|320))?\.\w+$/, '')
  const random = seeded(seed)
  const scene = sceneNames.find((one) => seed.includes(one)) ?? pick(random, landscapes)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice">${scenes[scene](random)}</svg>`
}
