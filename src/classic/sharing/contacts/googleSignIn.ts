import { settings } from '@/platform/settings'
import { openSignInWindow } from '@/platform/signInWindow'
import { isRecord, isText, nullable, shape } from '@/shell/guards/shape'
import { App } from '../../shell/app'
import type { OutsideContact } from './contactRequests'

const WINDOW = { width: 650, height: 550 }
const LIST_IS_READY_AFTER = 200

const isOutsideContact = shape<{ name: string | null; email: string }>({
  name: nullable(isText),
  email: isText,
})

const importPage = () => `${App.isApp ? App.wvHost : `${location.origin}/`}GoogleImport`

function signInAddress(): string {
  const { isUK, isES } = App.userData
  const query = new URLSearchParams({
    client_id: App.googleClientId,
    redirect_uri: importPage(),
    scope: settings.contactsScope,
    response_type: 'code',
    hl: isUK ? 'en-GB' : isES ? 'es-419' : 'en',
  })
  const address = settings.contactsSignIn
  // The mock server simulates the sign-in page.
  return `${address.startsWith('/') ? App.wvHost.replace(/\/$/, '') : ''}${address}?${query}`
}

/** The imported contacts, without invalid entries. */
export const deliveredContacts = (): OutsideContact[] =>
  (Array.isArray(App.googleImportContacts) ? App.googleImportContacts : [])
    .filter((entry) => isRecord(entry) && isOutsideContact(entry))
    .map((entry) => {
      const { name, email } = entry as { name: string | null; email: string }
      return { name: name ?? '', email }
    })

/** Opens the sign-in for the couple's external address book. Returns a function that closes the popup. */
export function askForContacts(watchers: { onClosed: () => void; onBlocked: () => void }): () => void {
  App.googleImportContacts = []
  const close = openSignInWindow(signInAddress(), {
    ...WINDOW,
    ...watchers,
    onLoaded(address, run) {
      // On the web site, the popup calls `googleImportCallback` itself.
      if (address.split('?')[0] !== importPage()) return
      setTimeout(async () => {
        App.googleImportContacts = (await run('window.contacts')) as unknown[]
        close()
        watchers.onClosed()
      }, LIST_IS_READY_AFTER)
    },
  })
  return close
}
