import { watch } from 'vue'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { getCssRout, withHostedPictures, type SheetKind } from '../../addresses/designFiles'
import { useColorsStore } from '../../store/colors'
import { useFontsStore } from '../../store/fonts'
import { useSiteThemeStore } from '../../store/site_theme'
import { useStylesStore } from '../../store/styles'
import { isEditor } from '../shared/coupleOnly'

const themeSheet = () => document.getElementById('our-registry-theme-css')

/**
 * Applies the current design to the page. For guests, the server has usually added its style sheet to the page
 * already.
 */
export function useThemeStylesheet(): void {
  if (!isEditor() && themeSheet()?.textContent) return
  const design = useSiteThemeStore()
  const fonts = useFontsStore()
  const colors = useColorsStore()
  const styles = useStylesStore()
  const { latest } = useLatest()

  const sheetOf = ({ css_file_name }: { css_file_name: string }, kind: SheetKind) =>
    css_file_name ? design.sheetAt(getCssRout(css_file_name, kind)) : Promise.resolve('')

  async function applyCss(): Promise<void> {
    const font = fonts.fonts.find(({ id }) => id === design.site_theme?.font_id)
    const color = colors.colors.find(({ id }) => id === design.site_theme?.color_id)
    const style = styles.styles.find(({ id }) => id === design.site_theme?.style_id)
    if (!font || !color || !style) return
    const sheets = await latest(
      Promise.all([
        sheetOf(font, 'FONT'),
        sheetOf(color, 'COLOR'),
        sheetOf(style, 'STYLE').then(withHostedPictures),
      ]),
    )
    const element = themeSheet()
    if (sheets === OUTDATED || !element) return
    // Setting the same style sheet again would make the fonts flicker.
    if (element.textContent !== sheets.join('')) element.textContent = sheets.join('')
  }

  watch(() => [design.site_theme, fonts.fonts, colors.colors, styles.styles], applyCss, { immediate: true })
  void Promise.allSettled([design, fonts, colors, styles].map((module) => module.load()))
}
