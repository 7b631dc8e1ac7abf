import { signupBody, type SignupBody } from '../../account/signupBody'
import { createAccount } from '../../wizard/account/submitSignup'
import type { SignupDataStore } from '../../signupData'
import { fireClassicCompletionTags } from './completionTags'

/** Asked for by the newer sign-up only; a record that was begun there can still hold them. */
const notAskedHere: (keyof SignupBody)[] = [
  'original_wedding_date',
  'selected_occasion',
  'ab_test_group',
  'departure_date',
  'departue_not_sure',
  'source_option',
  'anniversary_number',
  'anniversary_date',
  'utm',
  'utm_captured_at',
]

/** Creates the account from the answers; rejects only when there is none. */
export function submitClassicSignup(answers: typeof SignupDataStore, password: string): Promise<void> {
  const body: Partial<SignupBody> = signupBody(answers, password)
  for (const field of notAskedHere) delete body[field]
  return createAccount(answers, body, fireClassicCompletionTags)
}
