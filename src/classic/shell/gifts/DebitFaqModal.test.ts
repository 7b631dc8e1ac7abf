/*
 * Mounts the modal repeatedly on one page to check what outlasts a mount: the loaded questions and
 * the browser's history.
 */
import { render, screen, waitFor } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import DebitFaqModal from './DebitFaqModal.vue'

it('loads the questions once per page, and again after an error', async () => {
  let isDown = true
  const { sent } = openClassicPage('settled', {
    answer: () => (isDown ? new Response(null, { status: 500 }) : undefined),
  })
  // The first mount meets the error, the second loads the questions and the third reuses them,
  // hence two requests.
  for (const text of ['No FAQs available.', /^01\. /, /^01\. /]) {
    const { unmount } = render(DebitFaqModal)
    await screen.findByText(text)
    unmount()
    isDown = false
  }
  expect(sent('resources/faqs')).toHaveLength(2)
})

it('is closed by Back, and leaves no history entry when it is closed otherwise', async () => {
  openClassicPage()
  const pageState = history.state as unknown
  const first = render(DebitFaqModal)
  history.back()
  await waitFor(() => expect(first.emitted('close')).toHaveLength(1))
  first.unmount()
  expect(history.state).toEqual(pageState)

  const second = render(DebitFaqModal)
  // Opening adds a history entry; unmounting without Back has to remove it, which happens
  // asynchronously.
  expect(history.state).not.toEqual(pageState)
  second.unmount()
  await waitFor(() => expect(history.state).toEqual(pageState))
})
