import { ref } from 'vue'
import { expectShape, isText, shape } from '@/shell/guards/shape'
import { useAction } from '@/shell/guards/useAction'
import { apiClient } from '../../requests/apiClient'

const NO_CODES = 'No codes available at this time'
const isReply = shape({ data: shape<{ code: string }>({ code: isText }) })

async function fetchCode(group: number): Promise<string> {
  const { data: reply } = await apiClient.get<unknown>(`/users/dash-deals/get-code/${group}`)
  return expectShape(reply, isReply, 'a reply with a code').data.code
}

/** Personal codes are used up by asking for them, so there is never more than one request. */
export function useDealCode() {
  const code = ref('')
  const codeMessage = ref('')
  const isCodeOpen = ref(false)
  /** The group whose code is on its way. */
  const claimedGroup = ref<number>()

  const { run: claimCode, busy: isClaiming } = useAction(async (group: number) => {
    claimedGroup.value = group
    try {
      code.value = await fetchCode(group)
    } catch (error) {
      console.error(error)
      code.value = ''
    }
    codeMessage.value = code.value ? '' : NO_CODES
    isCodeOpen.value = true
  })

  return { code, codeMessage, isCodeOpen, claimCode, isClaiming, claimedGroup }
}
