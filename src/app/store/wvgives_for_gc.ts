import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

/** Tips to the charity programme, in whole dollars, from nothing upwards. */
const TIP_AMOUNTS = [0, 5, 10, 25, 50]

export const useWvgivesForGcStore = defineStore('wvgives_for_gc', () => {
  const tip_amounts = ref(TIP_AMOUNTS)
  return { tip_amounts, getTipAmounts: computed(() => tip_amounts.value) }
})
