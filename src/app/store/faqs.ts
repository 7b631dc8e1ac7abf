import { defineStore } from 'pinia'
import { computed, reactive } from 'vue'
import type { FaqLists } from '@/shell/records/payments'
import { catalogue, useResource } from '../requests/useResource'

export const useFaqsStore = defineStore('faqs', () => {
  const state = reactive<{ faqs: Partial<FaqLists> }>({ faqs: {} })
  const resource = useResource('faqs', state, { path: catalogue('faqs') })
  const _ts = resource._ts
  return {
    ...resource,
    /** The two lists and the time they were loaded. */
    faqs: computed(() => ({ setup_payments: [], prepaid_mastercard: [], ...state.faqs, _ts: _ts.value })),
  }
})
