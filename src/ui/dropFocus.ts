/**
 * Removes the focus, so that the next screen's title takes it, even if the focused element (a tab, a menu) stays on
 * the page.
 */
export function dropFocus(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
