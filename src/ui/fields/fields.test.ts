/*
 * Checks the form fields through the roles, names and descriptions that assistive technology sees,
 * and through the values they hand to their parent. Some tests use a wrapper that feeds each
 * update back as `modelValue`, as `v-model` would. Others use a parent that ignores updates, to
 * see that the control falls back to the value it was given.
 */
import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, test } from 'vitest'
import { defineComponent, h, ref, type Component } from 'vue'
import CheckField from './CheckField.vue'
import ChoiceTile from './ChoiceTile.vue'
import SelectField from './SelectField.vue'
import TextField from './TextField.vue'

/**
 * Resolves each id in `aria-describedby` to its text. An id without an element gives undefined, so
 * a dangling reference fails the comparison.
 */
const describedBy = (element: HTMLElement) =>
  (element.getAttribute('aria-describedby') ?? '')
    .split(' ')
    .map((id) => document.getElementById(id)?.textContent)

test.each([
  ['text field', TextField, 'textbox', {}],
  ['text area', TextField, 'textbox', { type: 'textarea' }],
  ['selection', SelectField, 'combobox', {}],
  ['check box', CheckField, 'checkbox', {}],
])(
  '%s: label, hint and error belong to the control, a class to the whole',
  async (_name, Field, role, more) => {
    const { container, rerender } = render(Field as Component, {
      props: { label: 'Email', hint: 'Kept private.', class: 'mt-3', ...more },
    })
    const control = screen.getByRole(role, { name: 'Email' })
    // Exactly one element may carry the class, and it must be the outermost one.
    expect([...container.querySelectorAll('.mt-3')]).toEqual([container.firstElementChild])
    expect(describedBy(control)).toEqual(['Kept private.'])
    expect(control.getAttribute('aria-invalid')).toBeNull()

    await rerender({ error: 'Enter an address.' })
    expect(describedBy(control).join()).toContain('Enter an address.')
    expect(describedBy(control).join()).toContain('Kept private.')
    expect(control.getAttribute('aria-invalid')).toBe('true')
  },
)

// `input` is looked up once, so the test also requires that the same element stays in use when its
// type changes.
test('a password can be shown and hidden and keeps what was typed', async () => {
  render(TextField, { props: { label: 'Password', type: 'password' } })
  const input = screen.getByLabelText<HTMLInputElement>('Password')
  await userEvent.type(input, 'secret')
  await userEvent.click(screen.getByRole('button', { name: 'Show password' }))
  expect([input.type, input.value]).toEqual(['text', 'secret'])
  await userEvent.click(screen.getByRole('button', { name: 'Hide password' }))
  expect(input.type).toBe('password')
})

test('a stored phone number with invisible marks can be corrected in the middle', async () => {
  const phone = ref<string | undefined>('\u202D+1 555\u202C')
  render(
    defineComponent(
      () => () =>
        h(TextField<string>, {
          label: 'Phone',
          type: 'tel',
          modelValue: phone.value,
          'onUpdate:modelValue': (value) => (phone.value = value),
        }),
    ),
  )
  // Offset 3 lies just before "555" only when the leading mark is gone from the field: "+1 " is
  // three characters long. The four keys arrive one by one, so the cursor must also stay in place
  // after each update.
  await userEvent.type(screen.getByLabelText('Phone'), '831 ', { initialSelectionStart: 3 })
  expect(phone.value).toBe('+1 831 555')
})

// Typing 0 after the 5 must give the number 50, not the text "50". The handler turns undefined
// into null, so either counts as emptied.
test('a number field gives a number, and nothing when it is emptied', async () => {
  const amount = ref<number | null>(5)
  render(
    defineComponent(
      () => () =>
        h(TextField<number | null>, {
          label: 'Amount',
          type: 'number',
          modelValue: amount.value,
          'onUpdate:modelValue': (value) => (amount.value = value ?? null),
        }),
    ),
  )
  const input = screen.getByLabelText('Amount')
  await userEvent.type(input, '0')
  expect(amount.value).toBe(50)
  await userEvent.clear(input)
  expect(amount.value).toBeNull()
})

test('a switch returns to its value if its parent rejects the change', async () => {
  render(CheckField, {
    props: { label: 'Public', isSwitch: true, modelValue: false, 'onUpdate:modelValue': () => {} },
  })
  // The browser flips `checked` by itself on a click, so the field has to set it back when
  // `modelValue` stays false.
  const control = screen.getByRole<HTMLInputElement>('switch', { name: 'Public' })
  await userEvent.click(control)
  expect(control.checked).toBe(false)
})

test('a select and choice tiles keep the old value if their parent rejects the change', async () => {
  const held = { modelValue: 'a', 'onUpdate:modelValue': () => undefined }
  const options = ['a', 'b'].map((value) => ({ value, text: value }))
  // The tiles share one radio name, so choosing "b" makes the browser uncheck "a". Both must be
  // restored.
  render(() => [
    h(SelectField as Component, { ...held, label: 'Kind', options }),
    options.map(({ value }) => h(ChoiceTile as Component, { ...held, name: 'tiles', value }, () => value)),
  ])
  await userEvent.selectOptions(screen.getByLabelText('Kind'), 'b')
  await userEvent.click(screen.getByRole('radio', { name: 'b' }))
  expect(screen.getByLabelText<HTMLSelectElement>('Kind').value).toBe('a')
  // `getByRole` throws on several matches, so this also proves that only one tile is checked.
  expect(screen.getByRole('radio', { checked: true })).toBe(screen.getByRole('radio', { name: 'a' }))
})
