import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { usePremadeCoversStore } from './premade_covers'

it('fetches a cover without the session’s token, and takes no error page for a picture', async () => {
  signIn()
  const fetch = vi.fn<typeof globalThis.fetch>().mockResolvedValueOnce(new Response('picture'))
  vi.stubGlobal('fetch', fetch)
  const covers = usePremadeCoversStore()
  expect(await (await covers.fetchCover('/beach.jpg')).text()).toBe('picture')
  expect(fetch.mock.calls[0]?.[1]?.headers).toBeUndefined()

  fetch.mockResolvedValueOnce(new Response('Not found', { status: 404 }))
  await expect(covers.fetchCover('/gone.jpg')).rejects.toThrow(WrongAnswerError)
})
