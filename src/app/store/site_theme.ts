import { defineStore } from 'pinia'
import { computed, shallowReactive, shallowRef, toRefs } from 'vue'
import { holdsFields } from '@/shell/changes/traces'
import { isNumber, isText, listOf, shape } from '@/shell/guards/shape'
import { isSiteTheme, type DesignMix, type SiteTheme, type Theme } from '@/shell/records/designs'
import { ask, sendChange } from '../requests/changes'
import { takingTurns } from '@/shell/changes/takingTurns'
import { useResource } from '../requests/useResource'

const asFields = (mix: DesignMix) => ({
  selected_draft_font_id: mix.font_id,
  selected_draft_color_id: mix.color_id,
  selected_draft_style_id: mix.style_id,
})

export const mixOf = ({ font_id, color_id, style_id }: Theme): DesignMix => ({ font_id, color_id, style_id })

/** The design of the couple's website. */
export const useSiteThemeStore = defineStore('site_theme', () => {
  const state = shallowReactive({ site_theme: null as SiteTheme | null })
  const resource = useResource('site_theme', state, { expect: isSiteTheme })
  // The choice that is being saved. It is kept apart from the saved design, so that nothing has to be reverted after
  // an error, and a reload does not hide it.
  const saving = shallowRef<DesignMix>()
  const sheets = new Map<string, string>()
  const inTurn = takingTurns()

  const stored = computed<DesignMix | undefined>(() => {
    if (!state.site_theme) return undefined
    const { font_id, color_id, style_id, draft_font_id, draft_color_id, draft_style_id } = state.site_theme
    return {
      font_id: draft_font_id ?? font_id,
      color_id: draft_color_id ?? color_id,
      style_id: draft_style_id ?? style_id,
    }
  })
  /** The design to show in the editor. */
  const draft = computed(() => saving.value ?? stored.value)

  async function send(mix: DesignMix, path: string, body: object): Promise<void> {
    const { font_id: draft_font_id, color_id: draft_color_id, style_id: draft_style_id } = mix
    const chosen = { draft_font_id, draft_color_id, draft_style_id }
    await sendChange(path, body, {
      ifLost: holdsFields(resource.load, () => state, { site_theme: chosen }),
    })
    state.site_theme &&= { ...state.site_theme, ...chosen }
  }

  /** Requests do not overlap, so that the last choice is saved last. */
  async function save(shown: DesignMix, request: () => Promise<void>): Promise<void> {
    saving.value = shown
    try {
      await inTurn(request)
    } finally {
      if (saving.value === shown) saving.value = undefined
      void resource.refresh()
    }
  }

  function saveTheme(theme: Theme): Promise<void> {
    const mix = mixOf(theme)
    return save(mix, () => send(mix, '/users/set-draft-theme', { theme_id: theme.id }))
  }

  /**
   * Changes one part of the design. The others are reloaded first, because the partner may have changed them on
   * another phone.
   */
  const savePart = (part: Partial<DesignMix>) =>
    save({ ...draft.value!, ...part }, async () => {
      await resource.loadAnew()
      const mix = { ...stored.value!, ...part }
      await send(mix, '/users/update-style', asFields(mix))
    })

  return {
    ...toRefs(state),
    ...resource,
    draft,
    saveTheme,
    savePart,

    /** The ready-made theme with these parts, if there is one. */
    async findTheme(mix: DesignMix) {
      const expect = listOf(shape<Pick<Theme, 'id' | 'name'>>({ id: isNumber, name: isText }))
      const found = await ask('/users/theme-details', { method: 'post', body: asFields(mix), expect })
      return found.at(0)
    },

    /** The text of a style sheet, loaded once; empty after an error. */
    async sheetAt(path: string): Promise<string> {
      try {
        if (!sheets.has(path)) sheets.set(path, await ask<string>(path, { responseType: 'text' }))
      } catch (error) {
        console.error(error)
      }
      return sheets.get(path) ?? ''
    },
  }
})
