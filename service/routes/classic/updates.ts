import type { ServiceApp } from '../../app'
import { classicGifts, giftsById } from '../../records/classic/classicGifts'
import type { Couple } from '../../records/couple'
import { uploadNamed } from '../../pictures/uploads'
import { fieldsOf } from '../answers'
import { originOf } from '../webForm'

const THREADS = '/users/resources/bridge_thread'
const LONGEST = 1000

/** The couple's updates, which are the same as on the website. */
export function updateRoutes(app: ServiceApp): void {
  const everything = (couple: Couple, origin: string) => ({
    result: 'success',
    updates: couple.websiteExtras.bridge_thread,
    gifts: classicGifts(couple, origin),
  })

  app.get(THREADS, (context) => context.json({ data: context.var.couple.websiteExtras.bridge_thread }))
  app.get('/SendInfo/listupdates', (context) => context.json(context.var.couple.websiteExtras.bridge_thread))

  app.post(`${THREADS}/new`, async (context) => {
    const { couple } = context.var
    const { websiteExtras } = couple
    const fields = await fieldsOf(context)
    const message = String(fields.bridge_post_update_themessage ?? '').slice(0, LONGEST)
    const picture = uploadNamed(couple, String(fields.imageId)) ?? null
    if (!message.trim() && !picture) return context.json({ result: 'Please write something first.' })
    const threadId = ++websiteExtras.lastThreadId
    websiteExtras.bridge_thread.unshift({
      id: threadId,
      threadId,
      message,
      thumb: picture,
      fullImage: picture,
      friendlyTime: 'Just now',
      comments: [],
    })
    const [gift] = giftsById(couple, fields.strGiftIds)
    gift?.parcel.notes.push({ messageid: threadId, type: 3 })
    return context.json(everything(couple, originOf(context)))
  })

  app.post(`${THREADS}/hide`, async (context) => {
    const { couple } = context.var
    const { websiteExtras } = couple
    const id = Number((await fieldsOf(context)).thread)
    const comment = websiteExtras.bridge_thread
      .flatMap(({ comments }) => comments)
      .find(({ threadId }) => threadId === id)
    if (comment) comment.visible = false
    websiteExtras.bridge_thread = websiteExtras.bridge_thread.filter(({ threadId }) => threadId !== id)
    return context.json(everything(couple, originOf(context)))
  })
}
