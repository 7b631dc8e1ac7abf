import { RefusedError } from '@/shell/failures'
import { shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { useSaving } from '../forms/useSaving'
import { finishStep2 } from '../shell/frame/frame'
import { classicApiClient, formClient } from '../shell/requests/clients'
import { getString } from '../shell/texts'

const isUserData = shape<ClassicUserData>({ payments: shape({}) })

/** Completes the couple's sign-up, once, and goes on with the record that the service answers. */
export function useSignup() {
  const saving = useSaving()

  async function requestSignup(body: Record<string, unknown>): Promise<ClassicUserData> {
    const { data } = await formClient.post<unknown>('/SendInfo/signup?j=1', body)
    // A refusal comes as a plain text, also with a status that says success.
    if (!isUserData(data)) throw new RefusedError(data)
    return data
  }

  /** Says whether the couple is signed up now. */
  async function signUp(body: Record<string, unknown>): Promise<boolean> {
    if (saving.isSaved.value) return false
    let userData: ClassicUserData | undefined
    await saving.submit(async () => (userData = await requestSignup(body)), getString('lbl_error_try_again'))
    if (!userData) return false
    classicApiClient.post('users/setup/completed', {}).catch(console.error)
    await finishStep2(userData)
    return true
  }

  return { ...saving, signUp }
}
