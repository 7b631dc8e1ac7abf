import { defineStore } from 'pinia'
import { ref } from 'vue'

export const useWvgivesForGcStore = defineStore('wvgives_for_gc', () => ({
  /** The suggested donations to the charity programme, in whole dollars, starting at 0. */
  tipAmounts: ref([0, 5, 10, 25, 50]),
}))
