import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { UpdateThread } from '@/shell/records/website'
import { useListResource } from '../requests/useListResource'

/** The updates that the couple has posted. */
export const useBridgeThreadStore = defineStore('bridge_thread', () => {
  const module = useListResource('bridge_thread', [] as UpdateThread[])
  return {
    ...module,
    bridge_threads: computed(() => module.bridge_thread.value),
    bridge_thread_length: computed(() => module.bridge_thread.value.length),
  }
})
