import { computed, ref } from 'vue'
import { keepWhileHidden } from '@/shell/forms/keepWhileHidden'
import { NOTHING_TO_REFRESH } from '@/shell/forms/useForm'
import { productAnalytics } from '@/platform/tracking/analytics'
import { isValidEmailAddress } from '@/shell/session/emailAddress'
import { useClassicForm } from '../../forms/useFormScreen'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { drafts, type MessageDraft } from '../../shell/sharing/drafts'
import { photoAddress } from '../../shell/tools/pictures'
import { getString } from '../../shell/texts'
import { isBeingSent, mayBeSent, sendMessage } from './messageRequests'

export const MOST_RECIPIENTS = 25
export const NO_IMAGE = 'no_image'

/** The settings of a composer. */
export interface ComposerSettings {
  /** The hashes of its picture chooser and its preview begin with this. */
  section: 'share' | 'gifts/notes'
  defaultMessage: { subject: string; body: string }
  defaultImageUrl?: string
  startingRecipients?: string[]
  doneHash: string
  /** The hashes on which an unsent e-mail is kept, so that opening them does not ask. */
  keepsDraft: RegExp
  additionalSubmitData?: MessageDraft['additionalSubmitData']
}

export function firstPhoto(): string {
  const [first] = App.userData.slideshowPhotos
  return first ? photoAddress(first, 'm') : NO_IMAGE
}

/** Whether the message can go out: the same for the composer and for the preview's own button. */
export const canBeSent = ({ emailRecipientList, emailSubject, emailMessage }: Partial<MessageDraft>) =>
  Boolean(emailRecipientList?.length && emailSubject?.trim() && emailMessage?.trim()) &&
  emailRecipientList!.length <= MOST_RECIPIENTS &&
  emailRecipientList!.every(isValidEmailAddress)

export function useMessageComposer(settings: ComposerSettings) {
  const { section, defaultMessage, defaultImageUrl = firstPhoto(), startingRecipients = [] } = settings
  const forHash = router.shownHash
  const draft = drafts.message?.forHash === forHash ? drafts.message : undefined
  /** The default text is grey until it is edited. */
  const isUntouched = ref(!draft)

  const form = useClassicForm({
    saved: () => ({
      imageUrl: defaultImageUrl,
      imageId: (defaultImageUrl === NO_IMAGE ? 0 : -1) as number | string,
      emailSubject: defaultMessage.subject,
      emailMessage: defaultMessage.body,
      emailRecipientList: startingRecipients,
    }),
    refresh: NOTHING_TO_REFRESH,
    savesUnchanged: true,
    check: ({ emailSubject, emailMessage }) => ({
      emailSubject: !emailSubject.trim(),
      emailMessage: !emailMessage.trim(),
    }),
    async save(message) {
      const whole = { ...message, additionalSubmitData: settings.additionalSubmitData }
      if (!isBeingSent(whole)) productAnalytics.track('Shared', { Method: 'send email' })
      await sendMessage(whole)
    },
    onSaved: () => router.replaceHash(settings.doneHash),
    whenFailed: getString('lbl_error_try_again'),
    whenUnconfirmed: getString('js_sending_not_confirmed'),
  })

  if (draft) {
    drafts.message = null
    router.setDirtyRegExp(null)
    const { imageUrl, imageId, emailSubject, emailMessage, emailRecipientList } = draft
    const kept = { imageUrl, imageId, emailSubject, emailMessage }
    const known = Object.entries(kept).filter(([, value]) => value !== undefined && value !== '')
    Object.assign(form.formData, Object.fromEntries(known), { emailRecipientList })
    // The preview was left while the e-mail was being sent.
    if (isBeingSent(draft)) void form.submit()
  }

  const isLocked = computed(() => form.isSubmitting || form.isSaved)
  keepWhileHidden(
    forHash,
    () => {
      const { emailSubject, emailMessage } = form.formData
      // A note has its recipient from the start, so it could go out again.
      const wasTried = mayBeSent({ ...form.formData, additionalSubmitData: settings.additionalSubmitData })
      return form.unsavedChanges && !isLocked.value && !wasTried && { emailSubject, emailMessage }
    },
    (left) => {
      Object.assign(form.formData, left)
      isUntouched.value = false
    },
  )
  const maySend = computed(() => !isLocked.value && canBeSent(form.formData))

  /** Stores the e-mail while the picture chooser or the preview is open. */
  function storeThenGo(hash: string): void {
    const { additionalSubmitData, doneHash } = settings
    drafts.message = { ...form.formData, forHash, doneHash, additionalSubmitData }
    router.setDirty(false)
    router.setDirtyRegExp(
      settings.keepsDraft,
      getString('sharing_unsaved_draft'),
      () => (drafts.message = null),
    )
    router.gotoHash(hash)
  }

  return {
    form,
    isUntouched,
    isLocked,
    maySend,
    storeThenGo,
    changePhoto: () => storeThenGo(`${section}/compose/message_image`),
    removePhoto: () => void Object.assign(form.formData, { imageUrl: NO_IMAGE, imageId: 0 }),
    gotoPreview: () => storeThenGo(`${section}/compose/preview`),
  }
}

export type MessageComposer = ReturnType<typeof useMessageComposer>
