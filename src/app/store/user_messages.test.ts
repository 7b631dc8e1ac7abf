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

it('does not take links to other stores that existed before for found ones', async () => {
  const { service } = signIn(({ url }) =>
    url.includes('apply-found-links') ? new Response('', { status: 500 }) : undefined,
  )
  expect(service.couple.websiteExtras.registrylinks).not.toEqual([])
  await expect(useUserMessagesStore().applyFoundLinks()).rejects.toMatchObject({ status: 500 })
})
