/*
 * Loads the contact person, empties the contact section on the service and loads again. The second
 * reply must overwrite the stored person with null, not leave the old one standing.
 */
import { expect, it } from 'vitest'
import { sectionOf } from '@service/records/website'
import { signIn } from '@tests/support/signIn'
import { useAssistantStore } from './assistant'

it('forgets a contact person that was removed', async () => {
  const { service } = signIn()
  const contact = useAssistantStore()
  await contact.load()
  expect([contact.hasContactPerson, contact.assistant?.email]).toEqual([true, 'nina@example.com'])
  sectionOf(service.couple.website, 'CONTACT_US').draft_module_data = {}
  await contact.load()
  expect([contact.hasContactPerson, contact.assistant]).toEqual([false, null])
})
