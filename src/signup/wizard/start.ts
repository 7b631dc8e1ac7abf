import { createApp } from 'vue'
import NotThereYet from '@/shell/NotThereYet.vue'

export function startSignupWizard(): void {
  createApp(NotThereYet).mount('#app')
}
