import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useUserAttributesStore } from './user_attributes'

it('counts a copied address as sharing', async () => {
  signIn(undefined, 'new')
  const attributes = useUserAttributesStore()
  await attributes.load()
  expect(attributes.hasSharedActivity).toBe(false)
  await attributes.reportCopiedAddress()
  expect(attributes.hasSharedActivity).toBe(true)
})
