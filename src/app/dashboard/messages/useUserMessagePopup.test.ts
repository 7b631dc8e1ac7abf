/*
 * Runs the popup logic without a component, against a local service that holds the couple's
 * messages. The tests compare the key that is shown with the messages left at the service, because
 * showing a message also dismisses it there.
 */
import { effectScope } from 'vue'
import { expect, it } from 'vitest'
import { untilQuiet } from '@tests/support/localService'
import { signIn } from '@tests/support/signIn'
import { useUserMessagePopup } from './useUserMessagePopup'

const PAYMENTS = 'PAYMENTS_POPUP_2023'

function visit(messages: string[], answer?: Parameters<typeof signIn>[0]) {
  const { service, requests } = signIn(answer, 'new')
  service.couple.messages = messages
  // A scope of its own lets a test end the visit with stop, as leaving the page would.
  const scope = effectScope()
  const popup = scope.run(useUserMessagePopup)!
  const dismissals = () => requests.filter(({ path }) => path.endsWith('/dismiss')).length
  return { ...popup, service, scope, dismissals }
}

// The columns are registry type, life event, the message shown and those left. The payments
// message is skipped only for type "other" with a wedding or an anniversary, in any letter case;
// otherwise it wins because it comes first.
it.each([
  ['WEDDING', 'WEDDING', PAYMENTS, ['WELCOME']],
  ['other', 'wedding', 'WELCOME', [PAYMENTS]],
  ['Other', 'Anniversary', 'WELCOME', [PAYMENTS]],
  ['OTHER', 'BIRTHDAY', PAYMENTS, ['WELCOME']],
])('shows a %s couple with a %s %s and keeps the rest', async (registry_type, life_event, shown, left) => {
  const { service, popupModalKey, showSetupRoad, incrementUserMessages } = visit([PAYMENTS, 'WELCOME'])
  Object.assign(service.couple.website.site, { registry_type, life_event })
  await incrementUserMessages()
  expect(popupModalKey.value).toBe(shown)
  expect(showSetupRoad.value).toBe(shown === PAYMENTS)
  // A skipped message must still be there, since only the shown one is dismissed.
  expect(service.couple.messages).toEqual(left)
})

it('shows nothing and dismisses nothing without a message', async () => {
  const { popupModalKey, dismissals, incrementUserMessages } = visit([])
  await incrementUserMessages()
  expect(popupModalKey.value).toBe('')
  expect(dismissals()).toBe(0)
})

// The popup's own filter lets WELCOME through, so the list has to arrive without it.
it('no longer asks where gifts should go once that is set up', async () => {
  const { service, popupModalKey, dismissals, incrementUserMessages } = visit(['WELCOME'])
  service.couple.settings.payment_type.online_payment_type = 'STRIPE'
  await incrementUserMessages()
  expect([popupModalKey.value, dismissals()]).toEqual(['', 0])
})

it('closes a message that could not be dismissed', async () => {
  const refuse = ({ url }: Request) =>
    url.endsWith('/dismiss') ? new Response('', { status: 500 }) : undefined
  const { popupModalKey, incrementUserMessages } = visit(['WELCOME'], refuse)
  await incrementUserMessages()
  expect(popupModalKey.value).toBe('')
  expect(console.error).toHaveBeenCalledWith(
    'incrementUserMessages failed:',
    expect.objectContaining({ status: 500 }),
  )
})

it('leaves a message for the next visit when the couple has gone meanwhile', async () => {
  const { scope, dismissals, service, incrementUserMessages } = visit(['WELCOME'])
  // Not awaited: the loads have started but not finished when the scope stops, so the message is
  // neither shown nor dismissed.
  void incrementUserMessages()
  scope.stop()
  await untilQuiet()
  expect(dismissals()).toBe(0)
  expect(service.couple.messages).toEqual(['WELCOME'])
})
