import { defineStore } from 'pinia'
import { onceMade } from '@/shell/changes/onceMade'
import { holdsFields } from '@/shell/changes/traces'
import { trimmed } from '@/shell/forms/values'
import { isRegistrant, type Registrant } from '@/shell/records/contact'
import { sendChange } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { useUserStore } from './user'

export const useRegistrantsStore = defineStore('registrants', () => {
  const resource = useListResource('registrants', isRegistrant)
  const user = useUserStore()

  async function saveNames(names: [Registrant, Registrant]): Promise<void> {
    const [r1, r2] = trimmed(names)
    const body: Record<`r${1 | 2}_${keyof Registrant}`, string> = {
      r1_fname: r1.fname,
      r2_fname: r2.fname,
      r1_mname: r1.mname ?? '',
      r2_mname: r2.mname ?? '',
      r1_lname: r1.lname ?? '',
      r2_lname: r2.lname ?? '',
      r1_type: r1.type ?? '',
      r2_type: r2.type ?? '',
    }
    const isSent = sendChange('/users/resources/yournames', body, {
      ifLost: holdsFields(resource.load, () => resource.registrants.value, { 0: r1, 1: r2 }),
    })
    await onceMade(isSent, () => {
      resource.registrants.value = [r1, r2]
      void user.refresh()
    })
  }

  return { ...resource, saveNames }
})
