import { reactive } from 'vue'

/** The notice that waits for a couple who has gone to a page in the phone's browser. */
export const welcomeBack = reactive({
  isShown: false,
  callback: undefined as (() => void) | undefined,
})

/** Covers the page; a tap on it loads the couple's data again and then calls back. */
export function fullScreen(callback?: () => void): void {
  Object.assign(welcomeBack, { isShown: true, callback })
}
