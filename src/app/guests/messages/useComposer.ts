import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, shallowRef } from 'vue'
import { useRouter, type RouteLocationRaw } from 'vue-router'
import { tagManagerQueue } from '@/platform/tracking/analytics'
import { whenKnown } from '@/shell/changes/whenKnown'
import { UnconfirmedError } from '@/shell/failures'
import { keepWhileHidden } from '@/shell/forms/keepWhileHidden'
import { useUnsavedWork } from '@/shell/forms/unsavedWork'
import { editsIn, isSame } from '@/shell/forms/values'
import { NOTHING_TO_REFRESH, useForm } from '@/shell/forms/useForm'
import { addIfNotPresent, recipientsError } from '@/shell/recipients/recipients'
import { CalledOffError } from '@/shell/forms/useSaving'
import { useHasLeft } from '@/shell/guards/useAction'
import { useLateNews } from '../../common/lateNews/lateNews'
import { needsVerification } from '../../store/rsvp_messages'
import { failsWith, GUEST_LIST } from '../shared/guestHelpers'
import { composerPath, MESSAGE_HISTORY, useMessageDrafts } from './messageRoutes'
import type { MessageTemplate } from './templates'

const SENT_NOTICE = 3000

type Message = MessageTemplate & { recipients: string[] }

const lateSuccess = ({ subject }: Message) => ({ text: `Your e-mail “${subject}” was sent.`, isGood: true })
const lateFailure = ({ subject }: Message, isUnconfirmed: boolean, promise: string) => ({
  text: isUnconfirmed
    ? `We could not confirm that your e-mail “${subject}” went out. Please send it again${promise}.`
    : `Your e-mail “${subject}” was not sent.`,
  isGood: false,
})

/**
 * The e-mail composer. It starts with the draft in the store, or with `template` if there is none. Before other
 * screens of the composer open, the draft is stored again.
 */
export function useComposer(template: () => MessageTemplate | null) {
  const router = useRouter()
  const messages = useMessageDrafts()
  const { kind } = messages
  const hasLeft = useHasLeft()
  const tellLate = useLateNews()
  const ownPath = composerPath(kind)
  const verification = { name: 'Verification', params: { next: ownPath.slice(1) } }
  const { draft, addresses, photo: keptPhoto } = messages.takeDraft()
  const fromList = addresses.length > 0

  const photo = shallowRef(keptPhoto)
  const isKept = ref(false)
  const isSent = ref(false)
  /** The e-mail may have been sent. It cannot be edited, so that the server recognises another attempt. */
  const doubt = shallowRef<UnconfirmedError>()
  const isUnconfirmed = computed(() => doubt.value !== undefined)
  const promise = computed(() => (messages.isSafeToRepeat ? ': nobody will get it twice' : ''))
  const leaving = useTimeoutFn(() => router.replace(MESSAGE_HISTORY), SENT_NOTICE, { immediate: false })

  const blank = (): MessageTemplate => ({ subject: '', body: '', ...(!draft && template()) })
  const form = useForm({
    ...failsWith(),
    saved: () => ({ ...blank(), recipients: [] as string[] }),
    refresh: NOTHING_TO_REFRESH,
    check: ({ recipients, subject, body }) => ({
      recipients: recipientsError(recipients, messages.maxRecipients),
      subject: !subject.trim(),
      body: !body.trim(),
    }),
    checkOnSubmit: ({ recipients }) => ({ recipients: recipients.length === 0 }),
    savesUnchanged: true,
    asksBeforeLeaving: false,
    save: (message) => send(message).then(() => tellLate(lateSuccess(message)), leaveDraft(message)),
    onSaved: finish,
  })
  const { subject, body, recipients = addIfNotPresent([], addresses) } = draft ?? {}
  Object.assign(form.formData, { recipients }, draft && { subject, body })

  /** Sending is disabled once the draft was stored, because it could be sent again from there. */
  const isOver = computed(() => isSent.value || isKept.value)
  const canSend = computed(() => !form.submitDisabled && !isOver.value)
  const isFixed = computed(() => form.isSubmitting || isOver.value || isUnconfirmed.value)

  function finish(): void {
    isSent.value = true
    leaving.start()
  }

  /** The history tells whether the e-mail was sent, as soon as it can be loaded. */
  async function followUp(error: UnconfirmedError): Promise<void> {
    const isNeeded = () => doubt.value === error && !isOver.value && !hasLeft()
    if (!(await whenKnown(error, isNeeded))) return
    doubt.value = undefined
    finish()
  }

  async function send(message: Message): Promise<void> {
    try {
      await messages.sendGuestMessage({ ...message, can_send: true, image_id: photo.value?.image_id ?? 0 })
    } catch (error) {
      doubt.value = error instanceof UnconfirmedError ? error : undefined
      if (doubt.value) {
        void followUp(doubt.value)
        throw new CalledOffError()
      }
      if (needsVerification(error) && !hasLeft()) void keepDraftAndOpen(verification, true)
      throw error
    }
    doubt.value = undefined
    tagManagerQueue.push({ event: 'email_sent' })
  }

  /** If the screen was closed meanwhile, an e-mail that was not sent is stored as a draft. */
  const leaveDraft = (message: Message) => (error: unknown) => {
    if (hasLeft()) messages.leaveDraft(kind, { ...message, can_send: true }, photo.value)
    tellLate({
      ...lateFailure(message, isUnconfirmed.value, promise.value),
      way: { to: ownPath, text: 'Open Draft' },
    })
    throw error
  }

  async function keepDraftAndOpen(screen: RouteLocationRaw, handsOverAddresses = false): Promise<void> {
    const { subject, body, recipients } = form.formData
    const isRight = recipients.length > 0 && Object.keys(form.errors).length === 0
    messages.previewData = { subject, body, can_send: isRight, recipients: [...recipients] }
    if (fromList && handsOverAddresses) messages.contactsToMessage = [...recipients]
    isKept.value = true
    await router.push(screen)
    if (router.currentRoute.value.path !== ownPath) return
    messages.takeDraft()
    isKept.value = false
  }

  function removePhoto(): void {
    photo.value = messages.uploadedImage = null
  }

  function goBack(): void {
    if (!form.isSubmitting) void router.push(fromList ? GUEST_LIST : MESSAGE_HISTORY)
  }

  const editedText = () => {
    const { subject, body } = form.formData
    return editsIn({ subject, body }, blank())
  }

  /**
   * The phone may have ended the app while the e-mail was being sent: then the history contains it. If that loads late,
   * a text for which the couple has chosen recipients meanwhile stays.
   */
  async function restore(left: Partial<MessageTemplate>): Promise<void> {
    Object.assign(form.formData, left)
    await Promise.allSettled([messages.load()])
    const isAsLeft = isSame(form.formData.recipients, recipients) && isSame(editedText(), left)
    if (isAsLeft && !isFixed.value && messages.hasSent(left)) Object.assign(form.formData, blank())
  }

  const isUnsent = () => form.unsavedChanges && !isOver.value
  useUnsavedWork(isUnsent)
  keepWhileHidden(
    ownPath,
    () => isUnsent() && editedText(),
    (left) => void restore(left),
  )

  return {
    form,
    photo,
    canSend,
    isFixed,
    isSent,
    isUnconfirmed,
    promise,
    isResumed: draft !== null,
    preview: () => keepDraftAndOpen(`${ownPath}/preview`, true),
    selectRecipients: () => keepDraftAndOpen(`${ownPath}/select-recipients`),
    uploadImage: () => keepDraftAndOpen(`${ownPath}/upload-image`),
    removePhoto,
    goBack,
  }
}
