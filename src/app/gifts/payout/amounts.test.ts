import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { wholeAmount } from '@/shell/money'
import AmountField from './parts/AmountField.vue'
import { feeOf } from './amounts'

it.each([
  [100, 2.2, 2.2, 97.8],
  [37, 2.2, 0.81, 36.19],
  [999, 2.2, 21.98, 977.02],
  [15, 1.9, 0.29, 14.71],
])('takes off %d at %d percent a fee of %d, which leaves %d', (amount, percent, fee, received) => {
  expect(feeOf(amount, percent)).toEqual({ fee, received })
})

it('drops what is no digit, but never turns cents into dollars', async () => {
  render(AmountField, { props: { label: 'Amount', modelValue: '' } })
  const field = screen.getByLabelText<HTMLInputElement>('Amount')
  await userEvent.type(field, '12x')
  expect([field.value, screen.queryByText(/whole dollar/)]).toEqual(['12', null])
  await userEvent.type(field, '.50')
  expect([field.value, wholeAmount(field.value)]).toEqual(['12.50', undefined])
  screen.getByText('Only whole dollar amounts are available')
  await userEvent.clear(field)
  await userEvent.paste('$1,250 ')
  expect(wholeAmount(field.value)).toBe(1250)
  await userEvent.clear(field)
  await userEvent.type(field, '150')
  field.setSelectionRange(1, 1)
  await userEvent.keyboard(' 2')
  expect(field.value).toBe('1250')
})
