import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, watch, type Ref } from 'vue'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { useReturn } from '@/shell/now'
import { getCssRout, withHostedPictures, type SheetKind } from '../../addresses/designFiles'
import { useColorsStore } from '../../store/colors'
import { useFontsStore } from '../../store/fonts'
import { useSiteThemeStore } from '../../store/site_theme'
import { useStylesStore } from '../../store/styles'
import { isEditor } from '../shared/coupleOnly'

const themeSheet = () => document.getElementById('our-registry-theme-css')

/** In milliseconds. After that, the website is shown without its design. */
const DESIGN_TIMEOUT = 3000

/**
 * Applies the current design to the page. For guests, the server has usually added its style sheet to the page
 * already. Returns whether the website can be shown: before, it would have the default design for a moment.
 */
export function useThemeStylesheet(): Ref<boolean> {
  const isDesigned = ref(Boolean(themeSheet()?.textContent))
  if (!isEditor() && isDesigned.value) return isDesigned
  const design = useSiteThemeStore()
  const fonts = useFontsStore()
  const colors = useColorsStore()
  const styles = useStylesStore()
  const { latest } = useLatest()

  const sheetOf = ({ css_file_name }: { css_file_name: string }, kind: SheetKind) =>
    css_file_name ? design.sheetAt(getCssRout(css_file_name, kind)) : Promise.resolve('')

  const parts = computed(() => {
    const { font_id, color_id, style_id } = design.site_theme ?? {}
    const font = fonts.fonts.find(({ id }) => id === font_id)
    const color = colors.colors.find(({ id }) => id === color_id)
    const style = styles.styles.find(({ id }) => id === style_id)
    return font && color && style && { font, color, style }
  })

  async function applyCss(): Promise<void> {
    if (!parts.value) return
    const { font, color, style } = parts.value
    const sheets = await latest(
      Promise.all([
        sheetOf(font, 'FONT'),
        sheetOf(color, 'COLOR'),
        sheetOf(style, 'STYLE').then(withHostedPictures),
      ]),
    )
    if (sheets === OUTDATED) return
    const element = themeSheet()
    // Setting the same style sheet again would make the fonts flicker.
    if (element && element.textContent !== sheets.join('')) element.textContent = sheets.join('')
    isDesigned.value = true
  }

  watch(parts, applyCss, { immediate: true })
  void Promise.allSettled([design, fonts, colors, styles].map((module) => module.load())).then(
    () => (isDesigned.value ||= !parts.value),
  )
  useTimeoutFn(() => (isDesigned.value = true), DESIGN_TIMEOUT)
  useReturn(() => void design.refresh())
  return isDesigned
}
