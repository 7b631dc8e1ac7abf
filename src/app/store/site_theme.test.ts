import { expect, it } from 'vitest'
import { themes } from '@service/records/catalogues/designs'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { mixOf, useSiteThemeStore } from './site_theme'

it('keeps the published parts if a design has no draft', async () => {
  const { service } = signIn()
  const stored = service.couple.websiteExtras.site_theme
  const { font_id, style_id } = stored
  Object.assign(stored, { draft_font_id: null, draft_color_id: null, draft_style_id: null })
  const design = useSiteThemeStore()
  await design.load()
  await design.savePart({ color_id: 3 })
  expect(stored).toMatchObject({ draft_font_id: font_id, draft_color_id: 3, draft_style_id: style_id })
})

it('shows a choice at once, keeps the last of several, and goes back after a refusal', async () => {
  signIn()
  const design = useSiteThemeStore()
  await design.load()
  const [earlier, last] = [themes.at(-2)!, themes.at(-1)!]
  const saves = Promise.all([design.saveTheme(earlier), design.saveTheme(last)])
  expect(design.draft).toEqual(mixOf(last))
  await saves

  await expect(design.savePart({ font_id: -1 })).rejects.toThrow(RefusedError)
  expect(design.draft).toEqual(mixOf(last))
  await design.load()
  expect(design.draft).toEqual(mixOf(last))
})
