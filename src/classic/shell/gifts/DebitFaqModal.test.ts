import { render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import DebitFaqModal from './DebitFaqModal.vue'

it('asks for the questions once a page, and again after a failure', async () => {
  let isDown = true
  const { sent } = openClassicPage('settled', {
    answer: () => (isDown ? new Response(null, { status: 500 }) : undefined),
  })
  for (const text of ['No FAQs available.', /^1\. /, /^1\. /]) {
    const { unmount } = render(DebitFaqModal)
    await screen.findByText(text)
    unmount()
    isDown = false
  }
  expect(sent('resources/faqs')).toHaveLength(2)
})
