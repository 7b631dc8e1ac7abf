/*
 * Sends the wedding's date and places to the server, then writes the same values into App.userData
 * for the rest of the app. The request is awaited first, so a rejected one leaves the shared
 * record as it was.
 */
import { dateFormat } from '@/shell/days'
import { RefusedError } from '@/shell/failures'
import { mapLeaves } from '@/shell/forms/values'
import { readAs, isRecord } from '@/shell/guards/shape'
import { App } from '../../shell/app'
import { inUserData, sendForm } from '../../shell/requests/changes'
import { differsFrom, placesIn, type WeddingForm } from './weddingForm'

function read(reply: unknown): void {
  const { message } = readAs(reply, isRecord, 'a reply about the wedding’s details')
  if (message !== 'Success') throw new RefusedError(reply)
}

/** Saves date and places, and updates the record for the other screens. */
export async function saveWedding(typed: WeddingForm): Promise<void> {
  const places = placesIn(typed)
  // Ticked boxes go out as 1 and the others as 0. The request below then puts use_change_of_plans
  // back as a real boolean, so the order of that spread matters.
  const fields = mapLeaves({ ...typed, ...places }, (value) =>
    typeof value === 'boolean' ? Number(value) : value,
  )
  await sendForm(
    '/users/registry/wedding_details',
    { ...fields, use_change_of_plans: typed.use_change_of_plans },
    { read, ifLost: inUserData((userData) => !differsFrom(userData, typed, places)) },
  )
  Object.assign(App.userData, places, {
    ceremony_show: Number(typed.ceremony_show),
    reception_show: Number(typed.reception_show),
    wedding_date: typed.wedding_date,
    wedding_date_str: dateFormat(typed.wedding_date, 'MMMM D, YYYY'),
    change_of_plans: {
      message: typed.change_of_plans_message,
      old_date: typed.old_date,
      deleted: !typed.use_change_of_plans,
    },
  })
}
