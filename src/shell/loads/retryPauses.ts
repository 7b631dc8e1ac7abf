/**
 * The pauses before the retries of a load, in milliseconds. A save waits for a load, and has to outlast an outage of a
 * second or two.
 */
export const RETRY_PAUSES = [100, 400, 1_000, 1_500]
