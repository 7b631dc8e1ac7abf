import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { Day } from '@/shell/days'
import { expectShape, isRecord } from '@/shell/guards/shape'
import type { RsvpSettings } from '@/shell/records/guests'
import { sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/resources/rsvp-settings'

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
      const { rsvp_settings } = expectShape(data, isRecord, 'a reply with rsvp_settings')
      if (!rsvp_settings) return false
      const sent: Partial<RsvpSettings> = expectShape(rsvp_settings, isRecord, 'the RSVP settings')
      state.rsvp_form_enabled = Boolean(sent.rsvp_form_enabled)
      state.deadline_date = sent.deadline_date ?? null
      state.show_link_on_site = Boolean(sent.show_link_on_site)
      state.rsvp_password = sent.rsvp_password ?? null
      state.show_suggestion = Boolean(sent.show_suggestions)
      state.show_help = Boolean(sent.show_help)
    },
  })
  let isLoading = false

  function load(): Promise<true> {
    if (!isLoading) {
      // Whoever follows these two must see the loaded value arrive as a change, also when it is the same.
      state.rsvp_form_enabled = false
      state.deadline_date = null
      isLoading = true
    }
    return resource.load().finally(() => (isLoading = false))
  }

  async function change(path: string, body: object, changed: Partial<typeof state>): Promise<true> {
    await sendChange(`${PATH}/${path}`, body)
    Object.assign(state, changed)
    resource.outdated()
    return true
  }

  return {
    ...toRefs(state),
    ...resource,
    load,
    rsvpFormEnabled: computed(() => state.rsvp_form_enabled),
    deadlineDate: computed(() => state.deadline_date),
    showLinkOnSite: computed(() => state.show_link_on_site),
    rsvpPassword: computed(() => state.rsvp_password),
    showSuggestion: computed(() => state.show_suggestion),
    showHelp: computed(() => state.show_help),

    dontShowSuggestion: () => change('dont-show-suggestions', {}, { show_suggestion: false }),
    dontShowHelp: () => change('dont-show-help', {}, { show_help: false }),
    rsvpFormToggle: (body: { rsvp_enabled: boolean }) =>
      change('rsvp-form-enabled', body, { rsvp_form_enabled: body.rsvp_enabled }),
    setRsvpDeadLine: (body: { deadline?: Day | null }) =>
      change('set-deadline', body, { deadline_date: body.deadline ?? null }),
    updatePassword: (body: { password: string }) =>
      change('update-password', body, { rsvp_password: body.password }),
    showRsvpLinkOnSite: (body: { show_on_site: boolean }) =>
      change('show-rsvp-on-site', body, { show_link_on_site: body.show_on_site }),
  }
})
