import { ref } from 'vue'
import { useAction } from '@/shell/guards/useAction'
import { useDashDealsStore } from '../../store/dash_deals'

const NO_CODES = 'No codes available at this time'

/** Each request uses up a personal code, so only one is ever sent. */
export function useDealCode() {
  const deals = useDashDealsStore()
  const code = ref('')
  const codeMessage = ref('')
  const isCodeOpen = ref(false)
  /** The group whose code is being loaded. */
  const claimedGroup = ref<number>()

  const { run: claimCode, busy: isClaiming } = useAction(async (group: number) => {
    claimedGroup.value = group
    try {
      code.value = await deals.claimCode(group)
    } catch (error) {
      console.error(error)
      code.value = ''
    }
    codeMessage.value = code.value ? '' : NO_CODES
    isCodeOpen.value = true
  })

  return { code, codeMessage, isCodeOpen, claimCode, isClaiming, claimedGroup }
}
