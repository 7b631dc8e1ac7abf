/** Default error messages, for errors without a message from the screen or the server. */
export const STANDARD_ERROR = 'Sorry, there was an error. Please try again.'

export const TRY_AGAIN = 'An error occurred, please try again!'

/** The response got lost, and it is unknown whether the change was made. */
export const NOT_CONFIRMED =
  'We could not confirm your change. Please check whether it was saved before you try again.'

/** For a new entry that was edited after an attempt with an unknown outcome. */
export const BOTH_MAY_BE_ADDED =
  'Your last attempt may have been saved after all, or may still be saved. Save again to add this one, too.'

/** For a file that is no picture, or that not every browser can show, such as HEIC photos of iPhones. */
export const UNREADABLE_PICTURE = 'Please choose a JPG, PNG or GIF picture.'
