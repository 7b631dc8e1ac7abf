import { showAlert } from '@/platform/dialogs'
import { CalledOffError } from '@/shell/forms/useSaving'
import { useHasLeft } from '@/shell/guards/useAction'
import { FormLockedError } from '../../store/rsvp_questions'

const LOCKED = 'An answer submited from one guest, editing the form is locked!'

/**
 * Wraps a change of the questions. If a response has locked the form meanwhile, an alert is shown and the save is
 * cancelled.
 */
export function useLockAlert(whenLocked?: () => unknown) {
  const hasLeft = useHasLeft()

  return async function unlessLocked(change: Promise<unknown>): Promise<void> {
    try {
      await change
    } catch (error) {
      if (!(error instanceof FormLockedError)) throw error
      if (!hasLeft()) {
        void showAlert(LOCKED)
        whenLocked?.()
      }
      throw new CalledOffError()
    }
  }
}
