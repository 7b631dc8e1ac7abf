import { ref, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { App } from '../../../shell/app'
import { loadPreviewData } from '../../../shell/tools/preview'

/** The couple's page as the service draws it. The last drawing stays until a newer one is there. */
export function usePreview() {
  const hasLeft = useHasLeft()
  const markup = ref(App.userData.design?.bodyHTML ?? '')
  const failed = ref(false)

  async function refresh(): Promise<void> {
    failed.value = false
    App.userData.design = { ...App.userData.design, bodyClass: '' }
    try {
      await loadPreviewData(() => !hasLeft())
    } catch (error) {
      console.error(error)
      failed.value = true
    }
  }

  watch(
    () => App.userData.design.bodyHTML,
    (drawn) => drawn && (markup.value = drawn),
  )

  return { markup, failed, refresh }
}
