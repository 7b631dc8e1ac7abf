import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../app'

/** The parts of `App.userData` that the server returns as a whole after a change. */
export type WholeRecord =
  'regitems' | 'slideshowPhotos' | 'designselection' | 'gifts' | 'payments' | 'currency'

let requests = 0
/** The number of the request that each record came from. */
const takenFrom: Record<WholeRecord, number> = {
  regitems: 0,
  slideshowPhotos: 0,
  designselection: 0,
  gifts: 0,
  payments: 0,
  currency: 0,
}

/**
 * Numbers a request when it is sent. The returned function stores the record from its response, unless there is one
 * from a newer request: an older record could bring back deleted entries.
 */
export function numberRequest<Name extends WholeRecord>(name: Name) {
  const number = ++requests
  return (record: ClassicUserData[Name]): boolean => {
    if (number < takenFrom[name]) return false
    takenFrom[name] = number
    App.userData[name] = record
    return true
  }
}

/**
 * The same for a load of the whole `userData`: records from newer requests are kept, and so is what the server leaves to
 * requests of their own.
 */
export function numberReload() {
  const number = ++requests
  return (userData: ClassicUserData): void => {
    for (const name of Object.keys(takenFrom) as WholeRecord[]) {
      if (number < takenFrom[name]) Object.assign(userData, { [name]: App.userData[name] })
      else takenFrom[name] = number
    }
    const { gifts, contacts, updates, meme } = App.userData ?? {}
    // A list that the server marks as out of date can even be empty.
    if (gifts && userData.gifts.needsRefresh) userData.gifts = { ...gifts, needsRefresh: 1 }
    userData.contacts ??= contacts ?? null
    userData.updates ??= updates ?? null
    Object.assign(userData.meme.generated, meme?.generated)
    // The choice of a photo that was just cropped is noted only here.
    if (meme?.intention.photo) userData.meme.intention.photo = meme.intention.photo
  }
}
