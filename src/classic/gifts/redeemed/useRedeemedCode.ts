import { openSystemBrowser, openWaitingTab } from '@/platform/browser'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { goTo } from '@/shell/pages'
import type { RedeemedItem } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { pageAfterSignIn } from '../../shell/tools/keyedPages'
import { certificateAddress } from './redemptionRequests'

/** Shows the code of a redeemed gift card; where its address is not known, the service's own page has it. */
export function useRedeemedCode() {
  const hasLeft = useHasLeft()

  async function openInApp(path: string) {
    const address = await certificateAddress(path)
    if (!hasLeft()) openSystemBrowser(address ?? pageAfterSignIn(path))
  }

  async function openOnWeb(path: string) {
    const showThere = openWaitingTab('One moment, your code is on its way…')
    const address = (await certificateAddress(path)) ?? path
    if (showThere) showThere(address)
    // The browser lets no tab open, so the code takes this one. Back leads here again.
    else if (!hasLeft()) goTo(address)
  }

  return useAction(async ({ id, brand }: RedeemedItem) => {
    // Its money is in the couple's account at the shop already.
    if (brand === 'AMAZON') return void router.gotoHash(`gifts/balance/view/${id}`)
    const path = `/users/redemptions/lookup/${id}`
    await (App.isApp ? openInApp(path) : openOnWeb(path))
  })
}
