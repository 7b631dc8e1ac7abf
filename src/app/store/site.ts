import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { EVENT_TYPE_ANNIVERSARY } from '@/shell/appConstants'
import { holdsFields } from '@/shell/changes/traces'
import { isNumber, readAs } from '@/shell/guards/shape'
import { siteRecord } from '@/shell/records/site'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { useDetailStore } from './detail'

/** The couple's website as a whole; its sections are in `site_modules`. */
export const useSiteStore = defineStore('site', () => {
  const state = reactive(siteRecord.empty())
  const resource = useResource('site', state, { expect: siteRecord.check })

  /** The id of the website, loaded if necessary. The wedding's details have it, too. */
  async function siteId(): Promise<number> {
    await resource.ensure()
    if (state.id !== null) return state.id
    const detail = useDetailStore()
    await detail.ensure()
    return readAs(detail.site_id, isNumber, 'the id of a website')
  }

  async function saveMilestone(years: number | string): Promise<void> {
    const milestone = Math.trunc(Number(years))
    await sendChange(
      `/users/resources/sites/${await siteId()}/milestone`,
      { milestone },
      { method: 'put', ifLost: holdsFields(resource.load, () => state, { milestone }) },
    )
    state.milestone = milestone
  }

  /** Sets the password that guests need for the couple's page; `null` removes it. */
  async function savePassword(password: string | null): Promise<void> {
    const fields = new URLSearchParams(password === null ? { usepw: '0' } : { usepw: '1', password })
    const isWanted = password !== null
    // The record shows only whether there is a password, not which one.
    const isNewOne = isWanted && state.password_protected
    const isMade = () => (isNewOne ? undefined : state.password_protected === isWanted)
    await sendChange('/users/updatePassword', fields, { ifLost: { reload: resource.load, isMade } })
    state.password_protected = isWanted
    void resource.refresh()
  }

  return {
    ...toRefs(state),
    ...resource,
    isAnniversaryEvent: computed(() =>
      [state.registry_type, state.life_event].some(
        (event) => event?.toUpperCase() === EVENT_TYPE_ANNIVERSARY,
      ),
    ),
    siteId,
    saveMilestone,
    savePassword,
  }
})
