/**
 * An address that the service has sent, if a window of ours may go there. Anything but a web address ("javascript:")
 * would run in the couple's session.
 */
export const webAddress = (address: unknown): string | undefined =>
  typeof address === 'string' && /^(https?:\/\/|\/)/i.test(address) ? address : undefined
