import type { PremiumSetting } from '@/shell/records/couple'
import { covers } from '../catalogues/classicDesigns'
import type { Couple } from '../couple'

const LEVEL_OF_THEME = 3
const OWN_COVER = { etheme: -1, ethemeclass: 'customcover' }

/** The style classes of the classic page. */
export function pageClasses({ classic: { designselection: design } }: Couple): string {
  const cover = design.customcover
  return [
    'theme',
    design.previewlevelclass,
    design.previewlevel === LEVEL_OF_THEME ? design.themeclass : design.ethemeclass,
    design.backgroundclass,
    design.colorclass,
    design.fontclass,
    (design.item_layout ?? 'LIST').toLowerCase(),
    design.pattern === 1 && 'bgpattern',
    design.guestbook === false && 'nocomments',
    cover?.fill === 1 && 'fillcover',
    cover?.slideshow === 0 && 'hideslideshow',
  ]
    .filter(Boolean)
    .join(' ')
}

/** The design of the classic page, for the dashboard. */
export function designReply({ classic }: Couple): PremiumSetting {
  const { designselection: design, isDesigned } = classic
  const theme = design.previewlevel === LEVEL_OF_THEME ? design.theme : design.etheme
  const cover = covers.find(({ id }) => id === theme)
  return {
    customized: isDesigned,
    theme_name: cover?.name ?? 'Your Photo',
    template_image: cover?.thumbnail ?? design.customcover?.url ?? null,
    etemplate_image: null,
  }
}

/** The couple's own photo becomes the cover once it was cropped. */
export function applyOwnCover({ classic }: Couple, position: number): void {
  const { designselection: design } = classic
  Object.assign(design, OWN_COVER, { customcover: { ...design.customcover, position } })
  classic.isDesigned = true
}

export function removeOwnCover({ classic: { designselection: design } }: Couple): void {
  design.customcover = null
  if (design.etheme !== OWN_COVER.etheme) return
  Object.assign(design, { etheme: design.theme, ethemeclass: design.themeclass })
}
