import { expect, it } from 'vitest'
import { repeatedTexts } from '.'

it('no text of the classic pages stands twice', () => {
  expect(repeatedTexts).toEqual([])
})
