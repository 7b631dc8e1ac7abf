/*
 * Signs a guest book on a phone: the address alone must bring the message field into view, the
 * first submission is aborted, the second succeeds, and a reload must show the entry with its
 * markup as plain text.
 */
import { expect } from 'vitest'
import { journey } from '@tests/browser/journey'

journey(
  'a guest jumps to the guest book, and signs it once the line is back',
  async ({ phone, expectedErrors }) => {
    expectedErrors.push('Network Error', 'ERR_FAILED')
    await phone.goto('/site/anaandben?guestbook')
    const book = phone.locator('#module_guest_book')
    const message = book.getByLabel('Message')
    await expect.poll(async () => (await message.boundingBox())?.y).toBeLessThan(600)

    await message.tap()
    await phone.keyboard.press('Tab')
    await phone.keyboard.type('Zoë')
    await book.getByLabel('Email').fill('zoe@example.com')
    await message.fill('<img src=x onerror=alert(1)>')
    // With `times: 1` only the first post is aborted, so the second tap on Sign gets through, with
    // fields that nobody has filled in again.
    await phone.route('**/resources/update-guestbook', (route) => route.abort(), { times: 1 })
    await book.getByRole('button', { name: 'Sign' }).tap()
    await book.getByText('Sorry, there was an error.').waitFor()
    await book.getByRole('button', { name: 'Sign' }).tap()
    await phone.getByText('Thank you for signing our guest book!').waitFor()

    await phone.reload()
    expect(await book.getByRole('listitem').first().innerText()).toMatch(/<img src=x.*Zoë\s+just now/s)
  },
)
