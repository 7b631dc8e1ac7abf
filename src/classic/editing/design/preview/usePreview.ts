import { ref, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { useLoadCover } from '@/shell/loads/useLoadCover'
import { App } from '../../../shell/app'
import { loadPreviewData } from '../../../shell/tools/preview'

/** The couple's page as the service draws it. The last drawing stays until a newer one is there. */
export function usePreview() {
  const hasLeft = useHasLeft()
  const { loadingError: failed, waitFor } = useLoadCover()
  const markup = ref(App.userData.design?.bodyHTML ?? '')

  function refresh(): void {
    App.userData.design = { ...App.userData.design, bodyClass: '' }
    void waitFor(() => loadPreviewData(() => !hasLeft()))
  }

  watch(
    () => App.userData.design.bodyHTML,
    (drawn) => drawn && (markup.value = drawn),
  )

  return { markup, failed, refresh }
}
