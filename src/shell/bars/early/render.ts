import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import EarlyBars from './EarlyBars.vue'

/** Renders the bars to HTML, which the build adds to the pages. */
export async function renderEarlyBars(): Promise<string> {
  const html = await renderToString(createSSRApp(EarlyBars))
  return html.replace(/<!--.*?-->/g, '')
}
