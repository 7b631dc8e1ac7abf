import { createApp } from 'vue'
import { canKeepLogIn } from '@/platform/storage'

/** Says so before the couple answers any question. Returns whether the browser blocks cookies. */
export function refuseWithoutCookies(): boolean {
  if (canKeepLogIn) return false
  void import('./frame/CookiesBlocked.vue').then(({ default: CookiesBlocked }) =>
    createApp(CookiesBlocked).mount('#app'),
  )
  return true
}
