type Platform = 'browser' | 'ios' | 'android'

const KEY = 'phone'

/**
 * Add `?phone=ios` or `?phone=android` to a page's URL to simulate that phone. The tab keeps this setting (session
 * storage `phone`) until `?phone=browser`.
 */
function readPlatform(): Platform {
  const asked = new URLSearchParams(location.search).get(KEY)
  if (asked) sessionStorage.setItem(KEY, asked)
  const stored = sessionStorage.getItem(KEY)
  return stored === 'ios' || stored === 'android' ? stored : 'browser'
}

const platform = readPlatform()

export const isPlatform = (name: Platform) => platform === name

/** `?apps=none` simulates a phone without the apps of the social networks, until `?apps=all`. */
function readApps(): boolean {
  const asked = new URLSearchParams(location.search).get('apps')
  if (asked) sessionStorage.setItem('phone-apps', asked)
  return sessionStorage.getItem('phone-apps') !== 'none'
}

export const hasSocialApps = readApps()

const displayNames = { browser: 'browser', ios: 'iOS', android: 'Android' }

export const device = {
  platform: displayNames[platform],
  model: 'Browser',
  version: navigator.userAgent,
  isVirtual: true,
}
