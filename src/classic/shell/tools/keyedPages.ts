import { App } from '../app'

/**
 * Addresses of the service's own pages for the phone's system browser, which has no session: the service signs the
 * couple in by the key in them. Only open them; the key must not get into logs or reports.
 */
function keyedPage(page: string, target: [name: string, value: string], key: 'k' | 'h'): string {
  const { userid, rid, token } = App.userData
  const fields = [target, ['id', userid], ['r', rid], [key, token]] as const
  const query = fields.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')
  return `${App.wvHost}${page}?${query}`
}

/** A screen of the classic pages on the web site, by its hash. */
export const classicPageOnWeb = (hash: string) => keyedPage('OurRegistry', ['screenhash', hash], 'k')

/** Any page of the web site, by its path. */
export const pageAfterSignIn = (path: string) => keyedPage('SignIn', ['n', path], 'h')
