import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import type { Day } from '@/shell/days'
import { holdsFields } from '@/shell/changes/traces'
import { readAs, isBoolean, isTextOrNull, nullable, shape } from '@/shell/guards/shape'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'
import { useUserStore } from './user'

const PATH = '/users/resources/rsvp-settings'

const isSettingsReply = shape({
  rsvp_settings: nullable(
    shape({
      rsvp_form_enabled: isBoolean,
      deadline_date: isTextOrNull,
      show_link_on_site: isBoolean,
      rsvp_password: isTextOrNull,
      show_suggestions: isBoolean,
      show_help: isBoolean,
    }),
  ),
})

/** The settings of the RSVP form. The old values stay until the new ones have loaded, so that no screen jumps. */
export const useRsvpSettingsStore = defineStore('rsvp_settings', () => {
  const state = reactive({
    rsvp_form_enabled: false,
    deadline_date: null as Day | null,
    show_link_on_site: false,
    rsvp_password: null as string | null,
    show_suggestion: true,
    show_help: true,
  })
  const resource = useResource('rsvp_settings', state, {
    path: () => '/rsvp-settings/get-settings',
    store({ data }) {
      const sent = readAs(data, isSettingsReply, 'the RSVP settings').rsvp_settings
      state.rsvp_form_enabled = sent?.rsvp_form_enabled ?? false
      state.deadline_date = sent?.deadline_date ?? null
      state.show_link_on_site = sent?.show_link_on_site ?? false
      state.rsvp_password = sent?.rsvp_password ?? null
      state.show_suggestion = sent?.show_suggestions ?? false
      state.show_help = sent?.show_help ?? false
    },
  })

  async function change(path: string, body: object, changed: Partial<typeof state>): Promise<true> {
    await sendChange(`${PATH}/${path}`, body, {
      ifLost: holdsFields(resource.load, () => state, changed),
    })
    Object.assign(state, changed)
    // What the partner has changed meanwhile decides, too, whether guests can respond.
    void resource.refresh()
    return true
  }

  /** The user record contains the URL of the form only while it is available to guests. */
  const changeAccess: typeof change = (...request) =>
    change(...request).finally(() => void useUserStore().refresh())

  return {
    ...toRefs(state),
    ...resource,
    rsvpFormToggle: (body: { rsvp_enabled: boolean }) =>
      changeAccess('rsvp-form-enabled', body, { rsvp_form_enabled: body.rsvp_enabled }),
    dontShowSuggestion: () => change('dont-show-suggestions', {}, { show_suggestion: false }),
    dontShowHelp: () => change('dont-show-help', {}, { show_help: false }),
    setRsvpDeadLine: (body: { deadline?: Day | null }) =>
      changeAccess('set-deadline', body, { deadline_date: body.deadline ?? null }),
    updatePassword: (body: { password: string }) =>
      change('update-password', body, { rsvp_password: body.password }),
    showRsvpLinkOnSite: (body: { show_on_site: boolean }) =>
      changeAccess('show-rsvp-on-site', body, { show_link_on_site: body.show_on_site }),
  }
})
