import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { useSiteModulesStore } from './site_modules'
import { useSitePhotosStore } from './site_photos'

it('keeps the later of two saves of the honeymoon, also when the earlier one fails late', async () => {
  let answerLate!: (reply: Response) => void
  const late = new Promise<Response>((resolve) => (answerLate = resolve))
  let saves = 0
  signIn(({ url }) => (url.endsWith('update-honeymoon-details') && ++saves === 1 ? late : undefined))
  const sections = useSiteModulesStore()
  await sections.load()
  const save = (destination: string) =>
    useSitePhotosStore().saveHoneymoon(sections.honeymoon!, { destination, honeymoon_description: '' })

  const [earlier, later] = [save('Lisbon'), save('Kyoto')]
  await vi.waitFor(() => expect(saves).toBe(1))
  answerLate(new Response('', { status: 422 }))
  await expect(earlier).rejects.toThrow(RefusedError)
  await later
  expect(sections.honeymoon?.draft_module_data).toMatchObject({ destination: 'Kyoto' })
})
