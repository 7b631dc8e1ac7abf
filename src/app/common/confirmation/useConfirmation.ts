import { useCodeConfirmation } from '@/shell/code/useCodeConfirmation'
import { useConfirmationStore } from '../../store/confirmation'

export { needsCode } from '@/shell/code/useCodeConfirmation'

/** The one-time code before a sensitive action; see `useCodeConfirmation`. */
export const useConfirmation = () => useCodeConfirmation(useConfirmationStore())
