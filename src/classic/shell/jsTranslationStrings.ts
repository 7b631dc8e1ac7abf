/** Texts that the page has of its own, under the same keys as those that come with the couple's data. */
export const jsTranslationStrings = {
  js_loading: 'Loading...',
  /** The service sends this one in place of the data. */
  js_must_be_logged_in: 'You must be signed in to make changes.',
}
