import { ref, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { useLoadCover } from '@/shell/loads/useLoadCover'
import { App } from '../../../shell/app'
import { loadPreviewData } from '../../../shell/tools/preview'

/** A preview of the couple's page, rendered by the server. The old one stays until the new one has loaded. */
export function usePreview() {
  const hasLeft = useHasLeft()
  const { loadingError: failed, waitFor } = useLoadCover()
  const markup = ref(App.userData.design.bodyHTML)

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
