import { shortTermConfirmation } from '@/shell/code/shortTermConfirmation'
import { useCodeConfirmation } from '@/shell/code/useCodeConfirmation'
import { App } from '../app'
import { sendJson } from './changes'
import { classicApiClient } from './clients'

/** How long the last code holds, as far as the page knows; all its screens share it. */
export const confirmation = shortTermConfirmation({
  ask: async (path) => (await classicApiClient.get<unknown>(path)).data,
  send: sendJson,
  method: () => App.userData.mfaMethod,
  email: () => App.userData.username,
  phone: () => App.userData.personal_phone,
})

/** The one-time code before a sensitive action, as `useCodeConfirmation` tells. */
export const useConfirmation = () => useCodeConfirmation(confirmation)
