import { afterEach, expect, it } from 'vitest'
import { keepFragment, nextScreen } from './linkedScreen'

afterEach(() => history.replaceState(null, '', '/'))

const logInWith = (nextpage: string, fragment = '') =>
  history.replaceState(null, '', `/?signin=true&nextpage=${nextpage}${fragment}`)

const { origin } = window.location

it.each([
  ['%2Four-registry%2Fguest%2Fguest-list%3Ffrom%3Dmail', '', 'registry-app', '/guest/guest-list'],
  ['%2FOurRegistry%3Fscreenhash%3Dedit%2Fregitems', '', 'classic-pages', 'edit/regitems'],
  ['%2FOurRegistry', '#gifts/item/8115', 'classic-pages', 'gifts/item/8115'],
  [encodeURIComponent(`${origin}/OurRegistry#share/url`), '', 'classic-pages', 'share/url'],
])('after the log-in, the link %s%s opens its screen', (link, fragment, page, screen) => {
  logInWith(link, fragment)
  keepFragment()
  // The panels of the start page have fragments of their own.
  window.location.hash = 'signin'
  keepFragment()
  expect(nextScreen()).toEqual({ page, screen })
})

it.each([
  '//evil.example/our-registry/gifts',
  '/\\evil.example/our-registry/gifts',
  '/\t/evil.example/our-registry/gifts',
  'https://evil.example/OurRegistry#gifts',
  'https:evil.example/our-registry/gifts',
  '%2F%2Fevil.example/our-registry/gifts',
  '/our-registry/../\\evil.example',
  'javascript:alert(1)//our-registry/gifts',
  'https://',
  '/logout',
  '/our-registry/login/tfa-challenge',
  '/our-registry/Login/tfa-challenge',
  '',
])('does not follow %j', (link) => {
  logInWith(encodeURIComponent(link))
  expect(nextScreen()).toBeUndefined()
})
