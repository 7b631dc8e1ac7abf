import type { Couple } from '../couple'

/** The classes that dress the classic page. */
export function pageClasses({ classic: { designselection: design } }: Couple): string {
  const cover = design.customcover
  return [
    'theme',
    design.previewlevelclass,
    design.previewlevel === 3 ? design.themeclass : design.ethemeclass,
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
