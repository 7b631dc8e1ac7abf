import { expect, it, vi } from 'vitest'
import { router } from './router'
import { flash, goBack, goTo } from './wayBack'

it('leads back once to where the couple came from', () => {
  const gone = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const back = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  const fallback = vi.fn()
  router.hash = 'gifts/item/5'
  goTo('#gifts/notes/5')
  expect(flash.backURL).toBe('#gifts/item/5')
  goBack(fallback)
  goBack(fallback)
  expect([gone.mock.lastCall, back.mock.lastCall]).toEqual([['gifts/notes/5'], ['gifts/item/5']])
  expect(fallback).toHaveBeenCalledOnce()
})
