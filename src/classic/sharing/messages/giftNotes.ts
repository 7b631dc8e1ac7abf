import { RefusedError } from '@/shell/failures'
import { ifUsable, isRecord, isText, readAs } from '@/shell/guards/shape'
import { isGiftList, type GiftNote, type ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { inUserData, sendForRecord } from '../../shell/requests/changes'
import { getString, type TextKey } from '../../shell/texts'

const THANKS = 1
export const UPDATE = 3

export interface NoteRow {
  key: string
  subj: string
  ago: string
  /** The message or the update was deleted. */
  disabled: boolean
  /** The id of the update. E-mails are shown by the registry app. */
  updateId?: GiftNote['messageid']
}

const titles: Record<number, TextKey> = { [THANKS]: 'casual_email_sent', [UPDATE]: 'lbl_update_on_wv' }

function dateOf({ messageid, type }: GiftNote): string | undefined {
  const isMeant = (id: number | string) => String(id) === String(messageid)
  if (type === UPDATE) return App.userData.updates?.find(({ threadId }) => isMeant(threadId))?.friendlyTime
  return App.userData.sentMessages?.find(({ id }) => isMeant(id))?.ago
}

/** Everything that was sent about a gift, newest first. */
export function notesOf({ notes }: ReceivedGift): NoteRow[] {
  const rows = notes.map((note, index) => {
    const ago = dateOf(note)
    return {
      key: `${index} ${note.messageid}`,
      subj: getString(titles[note.type] ?? 'honeymoon_greetings_sent'),
      ago: ago ?? getString('lbl_deleted'),
      disabled: ago === undefined,
      updateId: note.type === UPDATE ? note.messageid : undefined,
    }
  })
  return rows.reverse()
}

const isThanked = ({ thanked }: ReceivedGift) => Boolean(thanked)

/** Stores whether the couple has thanked the giver. */
export const saveThanked = ({ id }: ReceivedGift, thanked: boolean): Promise<void> =>
  sendForRecord(
    'gifts',
    '/SendInfo/thanked?returnItemsList=1',
    { itemid: id, thanked: String(thanked) },
    {
      read(reply) {
        const { status, items } = isRecord(reply) ? reply : {}
        if (status !== 'success') throw new RefusedError(isText(status) ? status : undefined)
        const { gifts } = App.userData
        const list = readAs(items, ifUsable(isGiftList), 'the gifts') ?? gifts.list
        return {
          ...gifts,
          list: list.map((gift) => (gift.id === id ? { ...gift, thanked: Number(thanked) } : gift)),
        }
      },
      ifLost: inUserData(({ gifts }) => {
        const gift = gifts.list.find((one) => one.id === id)
        return gift && isThanked(gift) === thanked
      }),
    },
  )
