import { useTimeoutFn } from '@vueuse/core'
import { ref, watch } from 'vue'
import { reloadIframe } from '../tools/preview'

/** How long "saved" is shown. */
const savingTimeout = 1_000

interface ToastFlags {
  savingShow?: boolean
  savedShow?: boolean
  errorShow?: boolean
  actionShow?: boolean
  fullScreen?: boolean
}

/** Opens the status bar for a new message, and closes it some time after "saved", unless another message appears. */
export function useToastStrip(flags: ToastFlags) {
  const isOpen = ref(false)
  const collapse = useTimeoutFn(finish, savingTimeout, { immediate: false })

  function close(): void {
    collapse.stop()
    isOpen.value = false
  }

  function finish(): void {
    close()
    reloadIframe()
  }

  function follow(): void {
    if (flags.savingShow || flags.errorShow || flags.actionShow) {
      close()
      isOpen.value = true
    } else if (flags.savedShow && isOpen.value) {
      if (flags.fullScreen) finish()
      else if (!collapse.isPending.value) collapse.start()
    }
  }

  watch(flags, follow, { immediate: true })
  return { isOpen, close }
}
