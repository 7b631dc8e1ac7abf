import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useAssistantStore } from './assistant'

it('forgets a contact person that was removed', async () => {
  const { service } = signIn()
  const contact = useAssistantStore()
  await contact.load()
  expect([contact.hasContactPerson, contact.assistant?.email]).toEqual([true, 'nina@example.com'])
  service.couple.websiteExtras.assistant = null
  await contact.load()
  expect([contact.hasContactPerson, contact.assistant]).toEqual([false, null])
})
