import { createApp } from 'vue'
import NotThereYet from '@/shell/NotThereYet.vue'

/** Shows the sign-up or the payment set-up; everything it needs is in `data` of `WV`. */
export function renderApp(): void {
  createApp(NotThereYet).mount('#app')
}
