import { beforeEach, expect, it } from 'vitest'
import { WV } from '@/shell/session/wv'
import { cdn, cdnu, endpoint, link } from './urlFilters'

beforeEach(() => {
  Object.assign(WV, {
    isApp: true,
    wvHost: 'https://www.wv.example/',
    cdn: 'https://cdn',
    cdnu: 'https://up',
  })
})

it.each([
  ['/OurRegistry?screenhash=edit/regitems', 'classic-pages.html#edit/regitems'],
  ['/OurRegistry#edit/regitems/add/custom', 'classic-pages.html#edit/regitems/add/custom'],
  ['/OurRegistry#100%', 'classic-pages.html#100%'],
  ['/our-registry/edit/payments', 'registry-app.html#/edit/payments'],
  ['/our-registry', 'registry-app.html'],
  ['/assets/img/icons/page-layout.svg', 'images/icons/page-layout.svg'],
  ['/assets/img/icons/not-packaged.svg', 'https://cdn/assets/img/icons/not-packaged.svg'],
  ['/assets/img/covers/sea.jpg', 'https://cdn/assets/img/covers/sea.jpg'],
  ['/Registry?id=7&t=1', 'https://www.wv.example/Registry?id=7&t=1'],
  ['https://elsewhere.example/help', 'https://elsewhere.example/help'],
  ['file:///pictures/sea.jpg', 'file:///pictures/sea.jpg'],
  ['mailto:ana@example.com', 'mailto:ana@example.com'],
  ['https://[', 'https://['],
])('in the app a link to %s leads to %s, on the web site it stays', (address, expected) => {
  expect(link(address)).toBe(expected)
  WV.isApp = false
  expect(link(address)).toBe(address)
})

it('sends requests to the server and finds pictures and films on their hosts', () => {
  expect(endpoint('/users/resources/faqs?a=1')).toBe('https://www.wv.example/users/resources/faqs?a=1')
  expect(endpoint('https://elsewhere.example/x')).toBe('https://elsewhere.example/x')
  expect(cdnu('/uploaded/us.jpg?v=2')).toBe('https://up/uploaded/us.jpg?v=2')
  expect(cdn('/assets/videos/intro.mp4')).toBe('https://cdn/assets/videos/intro.mp4')
  WV.isApp = false
  expect(endpoint('/users')).toBe('/users')
  expect(cdn('/assets/img/icons/page-layout.svg')).toBe('https://cdn/assets/img/icons/page-layout.svg')
})
