import { expect, it } from 'vitest'
import type { CoverModuleData } from '@/shell/records/site'
import { hasCoverPhoto, isInDoubledGiftsTime } from './coupleRules'

it.each([
  ['2024-06-30', false],
  ['2024-06-30T23:59:59Z', false],
  ['2024-07-01', true],
  ['2024-07-01 00:00:00', true],
  [null, false],
  ['soon', false],
])('counts a wedding on %s for the doubled gifts: %s', (date, counts) => {
  expect(isInDoubledGiftsTime(date)).toBe(counts)
})

const urls = (original: string) => ({ mobile: '', tablet: '', desktop: '', thumbnail: '', original })
const defaultCover = urls('https://cdn/assets/img/destinations-default-covers/bali.jpg')

it.each<[string, CoverModuleData | null | undefined, boolean]>([
  ['no section', undefined, false],
  ['a section without data', null, false],
  ['an empty slideshow', { slideshow_urls: [] }, false],
  ['a default cover', { module_image_urls: defaultCover, slideshow_urls: [] }, false],
  ['a default cover with a profile photo', { module_image_urls: defaultCover, slideshow_urls: [urls('/us.jpg')] }, true],
  ['their own cover', { module_image_urls: urls('/us.jpg'), slideshow_urls: null as never }, true],
])('looks for the couple’s photo: %s', (_, module_data, found) => {
  expect(hasCoverPhoto(module_data === undefined ? undefined : { module_data })).toBe(found)
}) // prettier-ignore
