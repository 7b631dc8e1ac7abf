import { expect, onTestFinished, test } from 'vitest'
import { settings } from '@/platform/settings'
import { WV } from '@/shell/session/wv'
import { getCssRout, swichTumnailurls, withHostedPictures } from './designFiles'

test.each([
  ['/assets/own.css', '/assets/own.css'],
  ['assets/own.css', 'assets/own.css'],
  ['css/own.css', '/assets/css/own.css'],
  ['sage', '/assets/css/site-themes/color-css/sage/style.css'],
])('the sheet %s is at %s', (name, path) => expect(getCssRout(name, 'COLOR')).toBe(path))

test.each([
  [true, 'https://main.example', 'https://main.example'],
  [false, location.origin, ''],
])('pictures load from the server (in the app: %s)', (isApp, host, beforePictures) => {
  const before = { isApp: WV.isApp, main_url: WV.main_url }
  onTestFinished(() => void Object.assign(WV, before))
  Object.assign(WV, { isApp, main_url: 'https://main.example' })
  const sheet = (start: string) =>
    `url(${start}/assets/img/site-themes/a.svg) url(${start}/assets/img/site-themes/b.svg)`

  expect(withHostedPictures(sheet(''))).toBe(sheet(beforePictures))
  expect(['/assets/a.jpg', 'https://else.example/a.jpg', 'a.jpg'].map(swichTumnailurls)).toEqual([
    `${host}/assets/a.jpg`,
    'https://else.example/a.jpg',
    `${settings.userContentHost}a.jpg`,
  ])
})
