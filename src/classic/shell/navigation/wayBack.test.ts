import { expect, it, vi } from 'vitest'
import { router } from './router'
import { flash, goBack, goTo } from './wayBack'

it('returns once to the previous screen, also after the couple has stayed because of unsaved changes', () => {
  const gone = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const staying = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  const fallback = vi.fn()
  router.hash = 'gifts/item/5'
  goTo('#gifts/notes/5')
  expect(flash.backURL).toBe('#gifts/item/5')
  goBack(fallback)
  const leaving = staying.mockImplementation((_, onLeave) => void onLeave?.())
  goBack(fallback)
  goBack(fallback)
  expect(gone).toHaveBeenCalledExactlyOnceWith('gifts/notes/5')
  expect(leaving.mock.calls.map(([hash]) => hash)).toEqual(['gifts/item/5', 'gifts/item/5'])
  expect(fallback).toHaveBeenCalledOnce()
})
