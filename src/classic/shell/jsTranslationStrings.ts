/** The texts that are part of the page, with the same keys as those from the server. */
export const jsTranslationStrings = {
  js_loading: 'Loading...',
  /** The server responds with this text instead of the data. */
  js_must_be_logged_in: 'You must be signed in to make changes.',
}
