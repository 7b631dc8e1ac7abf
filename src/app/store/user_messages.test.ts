import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useUserMessagesStore } from './user_messages'

it('forgets a message that was dismissed, as the server does', async () => {
  signIn()
  const messages = useUserMessagesStore()
  await messages.load()
  expect(messages.user_messages).toEqual(['THANK_YOU_NOTES'])
  await messages.dismiss('THANK_YOU_NOTES')
  expect(messages.user_messages).toEqual([])
  await messages.load()
  expect(messages.user_messages).toEqual([])
})
