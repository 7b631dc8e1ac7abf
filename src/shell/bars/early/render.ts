import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import EarlyBars from './EarlyBars.vue'

/** The bars as HTML, for the build to put into the documents. */
export async function renderEarlyBars(): Promise<string> {
  const html = await renderToString(createSSRApp(EarlyBars))
  return html.replace(/<!--.*?-->/g, '')
}
