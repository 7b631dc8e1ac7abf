import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { isNumber, nullable, shape } from '@/shell/guards/shape'
import type { SiteTheme } from '@/shell/records/website'
import { useResource } from '../requests/useResource'

const id = nullable(isNumber)
const isSiteTheme = shape({
  font_id: id,
  color_id: id,
  style_id: id,
  draft_font_id: id,
  draft_color_id: id,
  draft_style_id: id,
})

export const useSiteThemeStore = defineStore('site_theme', () => {
  const state = shallowReactive({ site_theme: null as SiteTheme | null })
  return { ...toRefs(state), ...useResource('site_theme', state, { expect: isSiteTheme }) }
})
