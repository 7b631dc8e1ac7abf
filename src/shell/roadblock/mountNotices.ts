import { createApp } from 'vue'
import PageNotices from './PageNotices.vue'

let mounted = false

/** The notices live outside the page's own view, which may not have started at all. */
export function mountNotices(): void {
  if (mounted) return
  mounted = true
  createApp(PageNotices).mount(document.body.appendChild(document.createElement('div')))
}
