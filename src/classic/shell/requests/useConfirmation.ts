import { shortTermConfirmation } from '@/shell/code/shortTermConfirmation'
import { useCodeConfirmation } from '@/shell/code/useCodeConfirmation'
import { App } from '../app'
import { sendJson } from './changes'
import { classicApiClient } from './clients'

/** The confirmation by the last code, shared by all screens of the page until it expires. */
export const confirmation = shortTermConfirmation({
  ask: async (path) => (await classicApiClient.get<unknown>(path)).data,
  send: sendJson,
  method: () => App.userData.mfaMethod,
  email: () => App.userData.username,
  phone: () => App.userData.personal_phone,
})

/** Asks for a one-time code before a sensitive action; see `useCodeConfirmation`. */
export const useConfirmation = () => useCodeConfirmation(confirmation)
