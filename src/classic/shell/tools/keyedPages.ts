import { App } from '../app'

/**
 * URLs of the web site for the phone's browser, which has no session. They contain a key that signs the couple in, so
 * they must never be logged or reported.
 */
function keyedPage(page: string, target: [name: string, value: string], key: 'k' | 'h'): string {
  const { userid, rid, token } = App.userData
  const fields = [target, ['id', userid], ['r', rid], [key, token]] as const
  const query = fields.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')
  return `${App.wvHost}${page}?${query}`
}

/** The URL of a classic screen on the web site, by its hash. */
export const classicPageOnWeb = (hash: string) => keyedPage('OurRegistry', ['screenhash', hash], 'k')

/** The URL of any page of the web site, by its path. */
export const pageAfterSignIn = (path: string) => keyedPage('SignIn', ['n', path], 'h')
