/*
 * Loads the questions and answers from the catalogue into one list per topic.
 */
import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { listOf, optional, orElse, shape } from '@/shell/guards/shape'
import { isFaq, type FaqLists } from '@/shell/records/payments'
import { catalogue, useResource } from '../requests/useResource'

/**
 * The reply may leave a list out, and a malformed one is read as empty, so it does not spoil the
 * other.
 */
const isList = optional(orElse(listOf(isFaq), []))
const isFaqs = shape<Partial<FaqLists>>({ setup_payments: isList, prepaid_mastercard: isList })

export const useFaqsStore = defineStore('faqs', () => {
  const state = shallowReactive<FaqLists>({ setup_payments: [], prepaid_mastercard: [] })
  return { ...toRefs(state), ...useResource('faqs', state, { path: catalogue('faqs'), expect: isFaqs }) }
})
