import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { usePromotedBrandsStore } from './promoted_brands'

it('keeps its brands after a malformed response, and has none after an empty one', async () => {
  const answer = vi.fn<() => Response | undefined>()
  signIn(answer)
  const promoted = usePromotedBrandsStore()
  await promoted.load()

  answer.mockReturnValueOnce(Response.json([{ id: 1 }]))
  await expect(promoted.load()).rejects.toThrow(WrongAnswerError)
  expect(promoted.brands).not.toEqual([])

  answer.mockReturnValueOnce(new Response(''))
  await promoted.load()
  expect(promoted.brands).toEqual([])
})
