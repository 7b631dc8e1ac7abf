import { fireEvent, render, screen, waitFor, within } from '@testing-library/vue'
import { expect, onTestFinished, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import type { Couple } from '@service/records/couple'
import type { CoupleKind } from '@service/records/profile'
import { guestToken } from '@service/session'
import { sectionId } from '@/app/site/shared/scrolling'
import SitePage from '@/app/site/page/SitePage.vue'
import type { SiteModuleKey } from '@/shell/records/site'
import { WV } from '@/shell/session/wv'
import { signIn } from '../signIn'

interface Setting {
  as?: 'couple' | 'guest'
  couple?: CoupleKind
  /** Changes the couple's record on the mock server. */
  change?: (couple: Couple) => void
  answer?: (request: Request) => Response | Promise<Response | undefined> | undefined
}

/** The elements of one section of the website. */
export const section = (key: SiteModuleKey) => within(document.getElementById(sectionId(key))!)

export const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
export const type = (label: string, text: string) => fireEvent.update(screen.getByLabelText(label), text)

/** Closes a dialog without saving, and confirms that the typed text may be lost. */
export async function cancel() {
  await press('Cancel')
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
}

/** Opens a section's dialog. */
export const edit = (key: SiteModuleKey) =>
  fireEvent.click(section(key).getByRole('button', { name: 'Edit' }))

/** Renders the website, in the couple's editor or for a guest, and waits until it has loaded. */
export async function showWebsite({ as = 'couple', couple, change, answer }: Setting = {}) {
  const { service, requests, connection } = signIn((request) => {
    if (as === 'guest') {
      request.headers.delete('Authorization')
      request.headers.set('X-CSRF-TOKEN', guestToken(service.couple))
    }
    return answer?.(request)
  }, couple)
  change?.(service.couple)
  // Confirms that typed text may be lost.
  vi.stubGlobal('confirm', () => true)
  WV.preview_status = as === 'couple'
  onTestFinished(() => void delete WV.preview_status)

  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:any(.*)*', component: {} }],
  })
  render(SitePage, { global: { plugins: [router] } })
  await waitFor(() => expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull())
  await fireEvent.scroll(window)
  await vi.dynamicImportSettled()

  /** The JSON bodies of the changes sent to a path. */
  const sent = (path: string): unknown[] =>
    requests
      .filter((one) => one.method !== 'GET' && one.path.includes(path))
      .map(({ body }) => JSON.parse(body))
  return { service, requests, connection, router, sent }
}
