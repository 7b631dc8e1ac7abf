import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../app'

/** The parts of `App.userData` that the service answers a change with as a whole. */
export type WholeRecord =
  'regitems' | 'slideshowPhotos' | 'designselection' | 'gifts' | 'payments' | 'currency'

let requests = 0
/** The number of the request that each record was last taken from. */
const takenFrom: Record<WholeRecord, number> = {
  regitems: 0,
  slideshowPhotos: 0,
  designselection: 0,
  gifts: 0,
  payments: 0,
  currency: 0,
}

/**
 * Numbers a request as it goes out. What it gives stores the record of the reply, unless that of a newer request is
 * there already: an older one would bring back what has been deleted since.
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

/** The same for a load of the whole `userData`: what is newer here stays in it. */
export function numberReload() {
  const number = ++requests
  return (userData: ClassicUserData): void => {
    for (const name of Object.keys(takenFrom) as WholeRecord[]) {
      if (number < takenFrom[name]) Object.assign(userData, { [name]: App.userData[name] })
      else takenFrom[name] = number
    }
  }
}
