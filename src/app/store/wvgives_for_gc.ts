import { defineStore } from 'pinia'
import { ref } from 'vue'

export const useWvgivesForGcStore = defineStore('wvgives_for_gc', () => ({
  /** Tips to the charity programme, in whole dollars, from nothing upwards. */
  tipAmounts: ref([0, 5, 10, 25, 50]),
}))
