import { attempt } from '../attempt'
import { pageGlobal } from '../pageGlobals'

type ChatWidget = (command: string, details?: Record<string, unknown>) => void

const widget = () => pageGlobal<ChatWidget>('Intercom')

/** The chat widget on the web site's classic pages. The app has none. */
export const supportChat = {
  get isPresent(): boolean {
    return typeof widget() === 'function'
  },
  send(command: 'boot' | 'update' | 'shutdown', details?: Record<string, unknown>): void {
    attempt(() => (details ? widget()?.(command, details) : widget()?.(command)))
  },
}
