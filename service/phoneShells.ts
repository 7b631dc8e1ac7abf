/** In a phone shell the pages have their own origin: `https://localhost` on Android, `app://localhost` on iOS. */
export const SHELL_ORIGIN = /^(https?|app):\/\/localhost(:\d+)?$/
