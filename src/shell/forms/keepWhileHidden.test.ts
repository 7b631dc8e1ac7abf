import { effectScope, ref } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { pageSession } from '../session/session'
import { keepWhileHidden } from './keepWhileHidden'

afterEach(() => void (pageSession.isApp = true))

function show(state: DocumentVisibilityState): void {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

it.each([
  ['ended in the background', 'hidden', ['Dear Nora']],
  ['used again', 'hidden, visible', []],
  ['hidden while it sends the text', 'hidden, sent', []],
  ['left for another page', 'pagehide, hidden', []],
  ['the web site', 'hidden', []],
])('gives an unsent text back once if the app was %s', (page, events, left) => {
  pageSession.isApp = page !== 'the web site'
  const isSent = ref(false)
  const app = effectScope()
  app.run(() =>
    keepWhileHidden(
      'note',
      () => !isSent.value && { text: 'Dear Nora' },
      () => undefined,
    ),
  )
  for (const event of events.split(', ')) {
    if (event === 'sent') isSent.value = true
    else if (event === 'pagehide') window.dispatchEvent(new Event(event))
    else show(event as DocumentVisibilityState)
  }
  app.stop()

  show('visible')
  const texts: string[] = []
  for (let start = 0; start < 2; start++)
    keepWhileHidden<{ text: string }>(
      'note',
      () => false,
      ({ text }) => texts.push(text),
    )
  expect(texts).toEqual(left)
})
