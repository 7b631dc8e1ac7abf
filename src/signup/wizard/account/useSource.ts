import { computed, ref } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { isSet } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { SignupDataStore } from '../../signupData'
import { startData } from '../../startData'

const COMMENT_CHARACTER_LIMIT = 500

/** The question how the couple heard of Wishvale, if the server sends options for it. */
export function useSource() {
  const sourceOptions = startData().source_options ?? []
  const showSourceOptions = isSet(WV.site_settings?.USE_SOURCE_OPTIONS)
  const selectedSourceId = ref(0)
  const comment = ref('')

  const selectedSourceOption = computed(() => sourceOptions.find(({ id }) => id === selectedSourceId.value))
  const commentLimit = computed(() => comment.value.length > COMMENT_CHARACTER_LIMIT)

  function keepSource(): void {
    if (!showSourceOptions || selectedSourceId.value <= 0) return
    const answer = {
      option_id: selectedSourceId.value,
      option_name: selectedSourceOption.value?.option_name ?? 'Unknown',
      option_comment: comment.value,
    }
    productAnalytics.track('Signup - Source Tracking', {
      'Option Id': answer.option_id,
      'Option Name': answer.option_name,
      Comment: answer.option_comment,
    })
    SignupDataStore.set('source_option', answer)
  }

  return {
    sourceOptions,
    showSourceOptions,
    selectedSourceId,
    comment,
    selectedSourceOption,
    commentLimit,
    keepSource,
  }
}

export type Source = ReturnType<typeof useSource>
