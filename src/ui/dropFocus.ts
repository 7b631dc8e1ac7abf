/** Lets the next screen's title take the focus; what has it now may stay on the page (a tab, a menu). */
export function dropFocus(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
