import { defineAsyncComponent, h, type AsyncComponentLoader } from 'vue'
import { reloadPage, usePageReload } from '@/shell/loads/reloadPage'
import PageTile from '@/ui/PageTile.vue'

const waiting = () => h(PageTile, { loading: true })

const failed = {
  setup() {
    usePageReload()()
    return () => h(PageTile, { loadingError: true, onReload: () => reloadPage() })
  },
}

/** A tile whose script is loaded after the first screen. Its place shows the loading state or an error message. */
export const lazyTile = (loader: AsyncComponentLoader) =>
  defineAsyncComponent({ loader, loadingComponent: waiting, errorComponent: failed, delay: 0 })
