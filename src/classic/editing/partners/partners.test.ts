/*
 * Renders the two partner screens against a simulated classic page and checks what the couple
 * reads there. The browser is described through fields of App, and failures through the answer
 * option of openClassicPage. Navigation is mocked where FlightSavings is rendered, because that
 * screen moves on to the dashboard by itself.
 */
import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import FlightSavings from './FlightSavings.vue'
import UnivRegTool from './UnivRegTool.vue'

// The rows cover the Mac shortcut, the Windows shortcut, a browser that gets no instructions at
// all, and one whose first step ends without naming a shortcut.
it.each([
  ['Safari', '17', 'Macintosh', /pressing "⌘ \+ Shift \+ B"\./],
  ['MSIE', '11', 'Windows', /pressing "Ctrl \+ Shift \+ B"\./],
  ['MSIE', '12', 'Windows', undefined],
  ['Opera', '9', 'Linux', /Turn on your bookmarks bar\.$/],
])('explains the bookmark for %s %s on %s', (userAgentString, userAgentVersion, userAgentPlatform, said) => {
  openClassicPage()
  Object.assign(App, { userAgentString, userAgentVersion, userAgentPlatform })
  render(UnivRegTool)
  // The query variant gives an empty list instead of throwing, so firstStep is undefined when no
  // steps are shown.
  const [firstStep] = screen.queryAllByRole('listitem')
  if (said) expect(firstStep?.textContent?.trim()).toMatch(said)
  else expect([firstStep, screen.queryByText('Add to Wishvale')]).toEqual([undefined, null])
})

it('continues to the dashboard, and reverts the switch if its change has failed', async () => {
  const went = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  // The answer callback reads this flag at each request, so clearing it later lets the second
  // click reach the simulated service.
  let isDown = true
  const { service } = openClassicPage('settled', {
    answer: ({ method }) => (isDown && method === 'POST' ? new Response('', { status: 422 }) : undefined),
  })
  render(FlightSavings)
  expect(went).toHaveBeenCalledExactlyOnceWith('dashboard')
  const referral = screen.getByRole<HTMLInputElement>('switch')
  await userEvent.click(referral)
  await screen.findByText('Sorry, that did not work. Please try again.')
  // The switch is on again and no setting was stored, since showReferral updates App only after a
  // successful request.
  expect([referral.checked, App.userData.registry_settings]).toEqual([true, {}])
  isDown = false
  await userEvent.click(referral)
  await waitFor(() => expect(service.couple.classic.registry_settings).toEqual({ RIDUVER_LINK_HIDDEN: '1' }))
  await screen.findByText('Changes saved')
  expect(referral.checked).toBe(false)
})

it.each([
  [{ personal_user_confirmed: 0 }, /confirm button in your e-mail we sent to ana@example\.com\./],
  [{ publishPath: '' }, /you must publish your Wishvale\./],
])('says what is missing before the page can be shared: %j', (userData, said) => {
  vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  openClassicPage('settled', { userData })
  render(FlightSavings)
  screen.getByText(said)
  expect(screen.queryByLabelText('Your Wishvale page URL:')).toBeNull()
})
