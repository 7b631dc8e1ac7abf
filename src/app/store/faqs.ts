import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { isAnything, isText, listOf, optional, shape } from '@/shell/guards/shape'
import type { Faq, FaqLists } from '@/shell/records/payments'
import { catalogue, useResource } from '../requests/useResource'

const isList = optional(listOf(shape<Faq>({ id: isAnything, question: isText, answer: isText })))
const isFaqs = shape<Partial<FaqLists>>({ setup_payments: isList, prepaid_mastercard: isList })

export const useFaqsStore = defineStore('faqs', () => {
  const state = shallowReactive<FaqLists>({ setup_payments: [], prepaid_mastercard: [] })
  return { ...toRefs(state), ...useResource('faqs', state, { path: catalogue('faqs'), expect: isFaqs }) }
})
