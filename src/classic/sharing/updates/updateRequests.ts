import { onceMade } from '@/shell/changes/onceMade'
import type { Trace } from '@/shell/changes/confirmed'
import { additionsTo } from '@/shell/changes/traces'
import { RefusedError } from '@/shell/failures'
import { isSame } from '@/shell/forms/values'
import { ifUsable, isRecord, readAs } from '@/shell/guards/shape'
import { loadCurrent } from '@/shell/loads/loadCurrent'
import { isGifts } from '@/shell/records/classicGifts'
import { areUpdates } from '@/shell/records/classicSharing'
import type { UpdateThread } from '@/shell/records/website'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { sendForm } from '../../shell/requests/changes'
import { classicApiClient, formClient } from '../../shell/requests/clients'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { drafts, type UpdateDraft } from '../../shell/sharing/drafts'
import { isOnItsWay, sendOnce, wasTried } from '../../shell/sharing/messageKey'
import { reloadUserData } from '../../shell/start/appData'

const THREADS = '/users/resources/bridge_thread'

/** Loads the couple's updates, unless they are there. */
export async function ensureUpdates(): Promise<void> {
  if (App.userData.updates) return
  const { data: reply } = await classicApiClient.get<unknown>(THREADS)
  const { data } = readAs(reply, isRecord, 'a reply with updates')
  // An update may have been posted meanwhile.
  App.userData.updates ??= readAs(data, areUpdates, 'a list of updates')
}

export async function reloadUpdates(): Promise<void> {
  const { data } = await loadCurrent(() => formClient.get<unknown>('/SendInfo/listupdates'))
  App.userData.updates = readAs(data, areUpdates, 'a list of updates')
}

/** The gifts contain notes about updates and e-mails. */
export const reloadAll = () => reloadUserData().then(reloadUpdates)

const additions = additionsTo(
  reloadAll,
  () => App.userData.updates?.map(({ threadId, message }) => ({ id: threadId, message })) ?? undefined,
)

/**
 * Returns a function that reads the response to a request. Errors have status 200, with the message in one of two
 * fields.
 */
function replyReader(): (reply: unknown) => void {
  const storeGifts = numberRequest('gifts')
  return (reply) => {
    const { result, error, updates, gifts } = readAs(reply, isRecord, 'a reply about an update')
    if (result !== 'success') throw new RefusedError(error || (result !== 'error' && result) || undefined)
    App.userData.updates = readAs(updates, ifUsable(areUpdates), 'a list of updates')
    const newGifts = readAs(gifts, ifUsable(isGifts), 'the gifts')
    // A newer list of gifts may lack the note about this update.
    if (newGifts && !storeGifts(newGifts)) void reloadUserData().catch(console.error)
  }
}

const contentOf = ({ updateMessage = '', pictureId = 0, giftId = '' }: Partial<UpdateDraft>) => ({
  updateMessage,
  pictureId,
  giftId,
})

export const isBeingPosted = (update: Partial<UpdateDraft>) => isOnItsWay(contentOf(update))
export const mayBePosted = (update: Partial<UpdateDraft>) => wasTried(contentOf(update))

/** Posts an update to all followers. Repeated attempts do not send it twice. */
export function postUpdate(update: Partial<UpdateDraft>): Promise<void> {
  const content = contentOf(update)
  const { updateMessage, pictureId, giftId } = content
  return sendOnce(content, async ({ send_key, sentAt }) => {
    const fields = {
      bridge_post_update_themessage: updateMessage,
      prevent_repost_timestamp: sentAt,
      send_key,
      campaignId: App.bridgeCampaignId,
      appId: App.bridgeAppId,
      bridgeId: App.bridgeId,
      imageId: pictureId,
      strGiftIds: giftId,
      posttheupdatenow: 1,
    }
    const isPosted = ({ message }: { message: string }) => message.trim() === updateMessage.trim()
    const isSent = sendForm(`${THREADS}/new`, fields, {
      read: replyReader(),
      ifLost: additions(send_key, (added) => added.some(isPosted)),
    })
    await onceMade(isSent, () => {
      // Another update may have been started meanwhile.
      if (!drafts.update || !isSame(contentOf(drafts.update), content)) return
      drafts.update = null
      router.setDirtyRegExp(null)
    })
  })
}

const hide = (thread: UpdateThread['threadId'], isMade: Trace['isMade'], read?: (reply: unknown) => void) =>
  sendForm(
    `${THREADS}/hide`,
    { thread, campaignid: App.bridgeCampaignId },
    { read, ifLost: { reload: reloadUpdates, isMade, isRefusedIfRepeated: true } },
  )

export const hideUpdate = (id: number) =>
  hide(id, () => !App.userData.updates?.some(({ threadId }) => threadId === id), replyReader())

/** Hides a guest's comment. The couple still sees it. */
export async function hideComment(id: number): Promise<void> {
  const isHidden = () =>
    !App.userData.updates?.some(({ comments }) =>
      comments.some(({ threadId, visible }) => threadId === id && visible),
    )
  await hide(id, isHidden, (reply) => {
    const { result, error } = readAs(reply, isRecord, 'a reply about a comment')
    if (result !== 'success') throw new RefusedError(error || undefined)
  })
  await reloadUpdates().catch((error: unknown) => {
    console.error(error)
    // Removes the comment from the displayed list, too.
    for (const comment of App.userData.updates?.flatMap(({ comments }) => comments) ?? []) {
      if (comment.threadId === id) comment.visible = false
    }
  })
}
