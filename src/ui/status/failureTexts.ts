/** What a screen says of a failure for which neither it nor the service has words of its own. */
export const STANDARD_ERROR = 'Sorry, there was an error. Please try again.'

export const TRY_AGAIN = 'An error occurred, please try again!'
