import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { showTile } from '@tests/support/tile'
import { WV } from '@/shell/session/wv'
import CloseAccountPage from './CloseAccountPage.vue'

const choose = (reason: string) => userEvent.selectOptions(screen.getByLabelText(/Why are you/), reason)
const closeButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Close my account' })

it.each([true, false])('offers a way out only with the balance (%s)', async (balance) => {
  WV.balance = balance
  await showTile(CloseAccountPage)
  await choose('I want a simple cash registry')
  const link = screen.queryByRole('link', { name: 'Turn off items' })
  expect(link?.getAttribute('href')).toBe(balance ? 'classic-pages.html#edit/regitems' : undefined)
  await choose('Select a reason')
  expect(screen.queryByLabelText('Comments')).toBeNull()
})

it.each([500, 200])(
  'keeps answers and session after a refusal (%d), and ends both with the account',
  async (status) => {
    const leave = vi.spyOn(window.location, 'assign').mockReturnValue()
    const answers = [new Response('Gifts are still on their way.', { status })]
    const { service, requests } = await showTile(CloseAccountPage, { answer: () => answers.shift() })
    await choose('Other')
    expect(closeButton().disabled).toBe(true)
    await userEvent.type(screen.getByLabelText('Comments'), 'We eloped.')
    await userEvent.click(closeButton())
    await screen.findByText('An error occurred, please try again!')
    expect(localStorage.getItem('token')).not.toBeNull()

    await userEvent.dblClick(closeButton())
    await vi.waitFor(() => expect(leave).toHaveBeenCalledWith('index.html'))
    expect(requests.flatMap(({ method, body }) => (method === 'POST' ? [body] : []))).toEqual(
      Array(2).fill('{"txt_deactivate":"We eloped.","select_reason":"OTHER"}'),
    )
    expect([service.couple.account.isClosed, localStorage.getItem('token')]).toEqual([true, null])
    await vi.waitFor(() => expect(closeButton().disabled).toBe(true))
  },
)

it('leaves a closed account by itself, even if the response and the reload got lost', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockReturnValue()
  const { connection } = await showTile(CloseAccountPage)
  Object.assign(connection, { losesChanges: true, losesLoads: true })
  await choose('I want a simple cash registry')
  await userEvent.click(closeButton())
  await screen.findByText(/could not confirm that your account was closed/)
  expect(leave).not.toHaveBeenCalled()
  Object.assign(connection, { losesChanges: false, losesLoads: false })
  window.dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(leave).toHaveBeenCalledWith('index.html'))
})
