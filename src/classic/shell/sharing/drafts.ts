import { reactive } from 'vue'

/** An e-mail that the couple is writing, kept while a picture is chosen or the preview is open. */
export interface MessageDraft {
  /** "no_image" for none. */
  imageUrl?: string
  /** 0 for none, -1 for the default photo, otherwise the name of an uploaded file. */
  imageId?: number | string
  emailSubject?: string
  emailMessage?: string
  emailRecipientList: string[]
  /** The hash of the composer that it belongs to. */
  forHash: string
  /** Where to go once it is sent. */
  doneHash?: string
  additionalSubmitData?: Record<string, string | number>
}

/** An update for the followers that is not posted yet. */
export interface UpdateDraft {
  pictureUrl: string
  /** 0 for none. */
  pictureId: number | string
  updateMessage: string
  /** The gift that the update is about. */
  giftId?: string
}

/** What the couple has not sent yet; one of each kind at a time, for as long as the page is open. */
export const drafts = reactive<{ message: MessageDraft | null; update: Partial<UpdateDraft> | null }>({
  message: null,
  update: null,
})
