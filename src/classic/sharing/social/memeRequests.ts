import { CANNOT_TELL, NO_TRACE } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { isText } from '@/shell/guards/shape'
import type { MemeRecord } from '@/shell/records/classicSharing'
import { App } from '../../shell/app'
import { sendForm } from '../../shell/requests/changes'
import { classicApiClient } from '../../shell/requests/clients'
import { router } from '../../shell/navigation/router'

type Choice = MemeRecord['intention']

const fieldsOf = ({ photo, stamp, frame }: Choice) => ({ imageid: photo, stampid: stamp, borderid: frame })

/** The key of a picture consists of the ids of its photo, stamp and frame. */
const pictureKey = ({ photo, stamp, frame }: Choice) => `${photo}-${stamp}-${frame}`

/** Stores the choice for the next visit. Errors are ignored. */
export async function storeIntent(): Promise<void> {
  const { intention } = App.userData.meme
  await sendForm('/SendInfo/memeintent?j=1', fieldsOf(intention), { ifLost: NO_TRACE }).catch(console.debug)
}

/** Makes the server create the picture, and returns its key. Creating it twice is harmless. */
export async function generatePicture(choice: Choice): Promise<string> {
  const name = await sendForm('/SendInfo/memegenerate?j=1', fieldsOf(choice), {
    read(reply) {
      if (!isText(reply) || !/meme_/.test(reply) || !/.\.jpg/.test(reply)) throw new RefusedError(reply)
      return reply
    },
    ifLost: CANNOT_TELL,
  })
  const key = pictureKey(choice)
  App.userData.meme.generated[key] = `${App.cloudDomainForAWS}/_assets/images/uploaded/${name}`
  return key
}

/** Whether the picture exists. If not, this redirects to the screen for creating one. */
export function ensureMemeGenerated(key: string): boolean {
  const isThere = Boolean(App.userData.meme.generated[key])
  if (!isThere) router.replaceHash('share/social')
  return isThere
}

/** Marks "Share" in the dashboard's checklist as done. */
export async function reportCaption(): Promise<void> {
  try {
    await classicApiClient.post('/users/resources/userlog', { activity: 'share_social_caption' })
  } catch (error) {
    console.debug('The activity was not logged:', error)
  }
}
