/*
 * Tests the designs as a whole: the contrast of the palettes, the style sheets and pictures that
 * the service delivers, and the drawing of names. The colours are checked by calculation, the
 * files by requests to the service within the test process, and the lettering by the shape of its
 * SVG.
 */
import { expect, test } from 'vitest'
import { colors, fonts, styles, themes } from '../records/catalogues/designs'
import { createService } from '../service'
import { lettering } from './lettering'
import { palettes } from './palettes'

/**
 * The WCAG relative luminance with its 0.05 already added, so that contrast only has to divide.
 * White gives 1.05 and black 0.05, a ratio of 21. Colours must have the form #rrggbb; a short #fff
 * leaves an empty slice for blue and gives NaN.
 */
function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((place) => {
    const part = parseInt(color.slice(place, place + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
}

const contrast = (...pair: string[]) => Math.max(...pair.map(luminance)) / Math.min(...pair.map(luminance))

test.each(palettes)(
  'all writing can be read in $name',
  ({ paper, paperAlt, card, ink, muted, accent, onAccent }) => {
    // Three text colours on three grounds give nine pairs, and the writing on accent buttons adds
    // the tenth.
    const pairs = [ink, muted, accent].flatMap((text) =>
      [paper, paperAlt, card].map((ground) => [text, ground]),
    )
    // The negated comparison also catches NaN, which "< 4.5" would let through. Comparing the
    // remaining pairs with an empty list makes a failure print the colours concerned.
    expect([...pairs, [onAccent, accent]].filter((pair) => !(contrast(...pair) >= 4.5))).toEqual([])
  },
)

test('every style sheet and thumbnail exists and is different, and so do all files that the style sheets contain', async () => {
  const service = createService()
  const get = (address: string) => service.fetch(new Request(new URL(address, 'http://localhost')))
  const sheets = Object.entries({ font: fonts, color: colors, style: styles }).flatMap(([kind, list]) =>
    list.map(({ css_file_name }) => `/assets/css/site-themes/${kind}-css/${css_file_name}/style.css`),
  )
  const files = [...sheets, ...[...styles, ...themes].map(({ thumbnail_url }) => String(thumbnail_url))]
  const texts = await Promise.all(files.map(async (address) => (await get(address)).text()))
  // Empty answers are filtered out and equal ones collapse in the set, so a missing, empty or
  // repeated file makes it smaller than the list.
  expect(new Set(texts.filter(Boolean)).size).toBe(files.length)
  expect(texts.join()).not.toMatch(/NaN|undefined/)

  // Takes the text between "url(" and the next bracket. The set requests a picture that several
  // sheets share only once.
  const named = new Set(texts.join().match(/(?<=url\()[^)]+/g))
  for (const address of named) expect((await get(address)).status, address).toBe(200)
})

// The first name must become outlines in a g element, the second, with letters outside the fonts,
// a text element. In both patterns a literal <b> from the name would make the match fail.
test.each([
  ['Łucja <b>&', /^<g(?!.*<b>)/],
  ['美咲 <b>', /^<text[^<]+<\/text>$/],
])('the name %s is drawn, and never becomes markup', (name, drawing) => {
  expect(lettering(name, { family: 'Parisienne', size: 30, x: 0, y: 0 })).toMatch(drawing)
})
