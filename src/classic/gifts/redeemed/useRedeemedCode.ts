import { openOutside, openWaitingTab } from '@/platform/browser'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { goTo } from '@/shell/pages'
import type { RedeemedItem } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { pageAfterSignIn } from '../../shell/tools/keyedPages'
import { certificateAddress } from './redemptionRequests'

/** Opens the code of a redeemed gift card. If its URL is unknown, a page of the web site shows it. */
export function useRedeemedCode() {
  const hasLeft = useHasLeft()

  async function openInApp(path: string) {
    const address = await certificateAddress(path)
    if (!hasLeft()) openOutside(address ?? pageAfterSignIn(path))
  }

  async function openOnWeb(path: string) {
    const showThere = openWaitingTab('One moment, your code is on its way…')
    const address = (await certificateAddress(path)) ?? path
    if (showThere) showThere(address)
    // If the browser blocks the new tab, the code opens in this one. Back returns here.
    else if (!hasLeft()) goTo(address)
  }

  return useAction(async ({ id, brand }: RedeemedItem) => {
    // The amount was credited to the couple's account at the shop.
    if (brand === 'AMAZON') return void router.gotoHash(`gifts/balance/view/${id}`)
    const path = `/users/redemptions/lookup/${id}`
    await (App.isApp ? openInApp(path) : openOnWeb(path))
  })
}
