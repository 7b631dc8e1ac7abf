import { expect, it, vi } from 'vitest'
import { confirmed, NO_TRACE } from '../changes/confirmed'
import { markUnsaved } from '../forms/unsavedWork'
import { pageClient } from '../http'
import { reloadPageWhenSafe } from './reloadPage'

it('reloads the page only when no change is running and nothing is unsaved', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  vi.spyOn(pageClient, 'get').mockResolvedValue({})
  const form = {}
  markUnsaved(form, {})
  await expect(reloadPageWhenSafe()).rejects.toThrow('unsaved')
  markUnsaved(form, undefined)

  let respond: (reply: string) => void = () => undefined
  const change = confirmed(() => new Promise<string>((resolve) => (respond = resolve)), NO_TRACE)
  await expect(reloadPageWhenSafe()).rejects.toThrow('unsaved')
  expect(reload).not.toHaveBeenCalled()
  respond('saved')
  await change

  void reloadPageWhenSafe()
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce())
})
