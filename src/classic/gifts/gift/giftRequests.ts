import { takingTurns } from '@/shell/changes/takingTurns'
import { RefusedError } from '@/shell/failures'
import { isRecord, isText, readAs, shape } from '@/shell/guards/shape'
import { isGiftList, type ClassicGifts, type ReceivedGift } from '@/shell/records/classicGifts'
import { App } from '../../shell/app'
import { inUserData, sendForRecord } from '../../shell/requests/changes'

type Step = 'opened' | 'revealed' | 'received'

const hasList = shape<{ list: ReceivedGift[] }>({ list: isGiftList })

/** This route sends JSON with the content type of plain text. */
function readReply(reply: unknown): ClassicGifts {
  const record = isText(reply) ? (JSON.parse(reply) as unknown) : reply
  if (isRecord(record) && isText(record.status) && record.status !== 'ok') throw new RefusedError(undefined)
  return { ...App.userData.gifts, list: readAs(record, hasList, 'the gifts').list }
}

/** An outdated response would revert later changes on the screen. */
const inTurn = takingTurns()

/** Records what the couple has done with a gift. The response contains the list of all gifts. */
export const markGift = ({ id }: ReceivedGift, step: Step): Promise<void> =>
  inTurn(() =>
    sendForRecord(
      'gifts',
      `/SendInfo/gift${step}`,
      { ids: id },
      {
        ifLost: inUserData(({ gifts }) => gifts.list.some((gift) => gift.id === id && Boolean(gift[step]))),
        read: readReply,
      },
    ),
  )
