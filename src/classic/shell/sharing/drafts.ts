import { reactive } from 'vue'

/** An unsent e-mail, kept while the picture chooser or the preview is open. */
export interface MessageDraft {
  /** "no_image" for none. */
  imageUrl?: string
  /** 0 for none, -1 for the default photo, otherwise the name of an uploaded file. */
  imageId?: number | string
  emailSubject?: string
  emailMessage?: string
  emailRecipientList: string[]
  /** The hash of its composer. */
  forHash: string
  /** The hash to open after it was sent. */
  doneHash?: string
  additionalSubmitData?: Record<string, string | number>
}

/** An unposted update for the followers. */
export interface UpdateDraft {
  pictureUrl: string
  /** 0 for none. */
  pictureId: number | string
  updateMessage: string
  /** The gift that the update is about. */
  giftId?: string
}

/** Unsent drafts, one of each kind, kept in memory only. */
export const drafts = reactive<{ message: MessageDraft | null; update: Partial<UpdateDraft> | null }>({
  message: null,
  update: null,
})
