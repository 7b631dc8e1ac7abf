import { reactive } from 'vue'

/** The message shown while the couple is in the phone's browser. */
export const welcomeBack = reactive({
  isShown: false,
  callback: undefined as (() => void) | undefined,
})

/** Covers the page. Pressing it reloads the couple's data and calls `callback`. */
export function fullScreen(callback?: () => void): void {
  Object.assign(welcomeBack, { isShown: true, callback })
}
