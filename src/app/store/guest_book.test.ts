/*
 * Checks that the guest book on screen changes only after a usable answer from the server, both
 * for signing and for deleting.
 */
import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { WrongAnswerError } from '@/shell/guards/shape'
import { useGuestBookStore } from './guest_book'

it('keeps its entries when a signature is answered with something else', async () => {
  // The reply is a list, but its entry is empty, so the guard rejects it before the entries are
  // replaced.
  const { service } = signIn(({ method }) => (method === 'POST' ? Response.json({ data: [{}] }) : undefined))
  const book = useGuestBookStore()
  await book.load()
  const signature = { message: 'All the best', name: 'Cy', email: 'cy@example.com' }
  await expect(book.sign(signature, service.couple.website.site.id, 'token')).rejects.toThrow(
    WrongAnswerError,
  )
  expect(book.guest_book).toEqual(service.couple.websiteExtras.guest_book)
})

it('removes an entry only after the server has deleted it', async () => {
  const { service } = signIn()
  const book = useGuestBookStore()
  await book.load()
  const [first, ...others] = book.guest_book
  // A site id of 0 is sent as it is, because only null is replaced by the real one. The server
  // refuses it.
  await expect(book.remove(first!.id, 0)).rejects.toThrow(RefusedError)
  expect(book.guest_book).toContainEqual(first)

  await book.remove(first!.id, service.couple.website.site.id)
  expect(book.guest_book).toEqual(others)
})
