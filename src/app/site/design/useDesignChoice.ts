/*
 * Saves a chosen theme or a single changed part, and works out the name of the current design.
 * Both kinds of saving go through `tell`, which shows the outcome on the page and turns errors
 * into false. The name comes from comparing font, colour and style ids with a theme looked up on
 * the server or else with the loaded themes. The lookup runs at the start and again whenever the
 * design's `_ts` changes.
 */
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { productAnalytics, tagManagerQueue } from '@/platform/tracking/analytics'
import { OUTDATED, useAction, useLatest } from '@/shell/guards/useAction'
import type { DesignMix, Theme } from '@/shell/records/designs'
import { mixOf, useSiteThemeStore } from '../../store/site_theme'
import { useThemesStore } from '../../store/themes'
import { useSitePage } from '../shared/sitePage'

/**
 * Two mixes are equal if their keys are: font 1, colour 3 and style 3 give "1,3,3".
 */
const keyOf = (mix?: DesignMix) => [mix?.font_id, mix?.color_id, mix?.style_id].join()

/**
 * Saves the choice of a theme, or of a part of a custom design. Taps are ignored while a choice of the same kind is
 * being saved.
 */
export function useDesignChoice() {
  const design = useSiteThemeStore()
  const themes = useThemesStore()
  const page = useSitePage()
  const { latest } = useLatest()

  const loadingThemeId = ref<number>()
  /** The theme from the server for a custom design, which can be one that is no longer available. */
  const lookedUp = shallowRef<{ key: string; theme?: Pick<Theme, 'id' | 'name'> }>()

  function themeOf(mix?: DesignMix) {
    const key = keyOf(mix)
    // A lookup for this mix wins even if it found no theme; the design is then called "Custom".
    if (lookedUp.value?.key === key) return lookedUp.value.theme
    return themes.themes.find((theme) => keyOf(mixOf(theme)) === key)
  }

  const currentName = () => themeOf(design.draft)?.name ?? 'Custom'

  async function getSelectedThemedata(): Promise<void> {
    const mix = design.draft
    if (!mix || lookedUp.value?.key === keyOf(mix)) return
    try {
      // If a newer lookup has started meanwhile, the result is OUTDATED and must not replace the
      // newer one.
      const theme = await latest(design.findTheme(mix))
      if (theme !== OUTDATED) lookedUp.value = { key: keyOf(mix), theme }
    } catch (error) {
      console.error(error)
    }
  }

  // `name` is a function because the name of a mix is known only after saving has changed the
  // draft.
  async function tell(saving: Promise<void>, name: () => string): Promise<boolean> {
    try {
      await saving
      page.showSaved(name())
      return true
    } catch (error) {
      page.showError(error)
      return false
    }
  }

  const theme = useAction(async (chosen: Theme) => {
    loadingThemeId.value = chosen.id
    const isSaved = await tell(design.saveTheme(chosen), () => chosen.name)
    loadingThemeId.value = undefined
    if (!isSaved) return false
    productAnalytics.track('Theme Selected', { Theme: chosen.name })
    tagManagerQueue.push({ event: 'site_updated', type: 'theme-selected', theme: chosen.name })
    return true
  })

  const part = useAction(async (field: keyof DesignMix, id: number) => {
    if (design.draft) await tell(design.savePart({ [field]: id }), currentName)
  })

  watch(() => design._ts, getSelectedThemedata, { immediate: true })

  // The selected name stays empty until the themes or a lookup are there, so "Custom" is not shown
  // too early.
  return reactive({
    selectedTheme: computed(() => (design.draft && (themes._ts || lookedUp.value) ? currentName() : '')),
    selectedThemeId: computed(() => themeOf(design.draft)?.id),
    loadingThemeId,
    /** Returns whether the theme was saved. */
    selectTheme: theme.run,
    disableThemeSelection: theme.busy,
    selectMatchingTheme: part.run,
    disableStyleSelection: part.busy,
  })
}
