import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isRecord, shape } from '@/shell/guards/shape'
import type { SiteTheme } from '@/shell/records/website'
import { useResource } from '../requests/useResource'

export const useSiteThemeStore = defineStore('site_theme', () => {
  const state = shallowReactive({ site_theme: null as SiteTheme | null })
  const resource = useResource('site_theme', state, {
    store({ data }) {
      const { site_theme } = expectShape(data, isRecord, 'a reply with site_theme')
      if (!site_theme) return false
      state.site_theme = expectShape(site_theme, shape<SiteTheme>({}), 'a website design')
    },
  })
  return { ...toRefs(state), ...resource, siteTheme: computed(() => state.site_theme) }
})
