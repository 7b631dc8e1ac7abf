import { createApp } from 'vue'
import PageNotices from './PageNotices.vue'

let mounted = false

/** Mounted outside the page's app, which may not have started. */
export function mountNotices(): void {
  if (mounted) return
  mounted = true
  createApp(PageNotices).mount(document.body.appendChild(document.createElement('div')))
}
