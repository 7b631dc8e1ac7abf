/** What a screen says of a failure for which neither it nor the service has words of its own. */
export const STANDARD_ERROR = 'Sorry, there was an error. Please try again.'

export const TRY_AGAIN = 'An error occurred, please try again!'

/** The response got lost, and nothing could tell whether the change was made. */
export const NOT_CONFIRMED =
  'We could not confirm your change. Please check whether it was saved before you try again.'
