/*
 * Loads the lists for the design bar and derives the options and the current selection from them.
 * The main lists go through useScreenLoad, which supplies the loading state, the error and the
 * function to load again. The groupings are loaded beside them and do not affect that state. The
 * computed values read straight from the stores, so they follow any later change there.
 */
import { computed, reactive } from 'vue'
import { useCatchingUp, useScreenLoad } from '../../common/useScreenLoad'
import { useColorCategoriesStore } from '../../store/color_categories'
import { useColorsStore } from '../../store/colors'
import { useFontCategoriesStore } from '../../store/font_categories'
import { useFontsStore } from '../../store/fonts'
import { useSiteThemeStore } from '../../store/site_theme'
import { useStyleCategoriesStore } from '../../store/style_categories'
import { useStyleColorRecommendationsStore } from '../../store/style_color_recommendations'
import { useStylesStore } from '../../store/styles'
import { useThemeCategoriesStore } from '../../store/theme_categories'
import { useThemesStore } from '../../store/themes'

/** The available designs, and the parts of the current one. */
export function useDesignLists() {
  const design = useSiteThemeStore()
  const themes = useThemesStore()
  const styles = useStylesStore()
  const colors = useColorsStore()
  const fonts = useFontsStore()
  const groupings = [
    useColorCategoriesStore(),
    useStyleCategoriesStore(),
    useThemeCategoriesStore(),
    useFontCategoriesStore(),
    useStyleColorRecommendationsStore(),
  ]
  // The page itself reloads everything except the themes.
  const { isLoading, loadingError, loadData } = useScreenLoad([themes], [design, styles, colors, fonts])

  useCatchingUp(groupings)
  void loadData()
  // allSettled never rejects, so a grouping that fails neither stops the others nor causes an
  // unhandled rejection.
  void Promise.allSettled(groupings.map((module) => module.load()))

  // Reading from this object needs no `.value`, but destructuring it would lose the updates.
  // Colours are filtered before sorting, so the sort works on a copy and leaves the store's order
  // alone. The selected colour is searched among all colours, so an inactive one still in use is
  // found.
  return reactive({
    isLoading,
    loadingError,
    loadData,
    themeOptions: computed(() => themes.themes),
    styleOptions: computed(() => styles.styles),
    colorOptions: computed(() =>
      colors.colors.filter(({ active }) => active).sort((one, other) => one.sort_order - other.sort_order),
    ),
    fontOptions: computed(() => fonts.fonts),
    selectedStyle: computed(() => styles.styles.find(({ id }) => id === design.draft?.style_id)),
    selectedColor: computed(() => colors.colors.find(({ id }) => id === design.draft?.color_id)),
    selectedFont: computed(() => fonts.fonts.find(({ id }) => id === design.draft?.font_id)),
  })
}
