/** The message before a password for guests replaces what the partner has just decided about it. */
export const passwordNews = (isProtected: boolean) =>
  isProtected
    ? 'A password has been set in the meantime. Save again to replace it.'
    : 'The password has been switched off in the meantime. Save again to switch it on.'
