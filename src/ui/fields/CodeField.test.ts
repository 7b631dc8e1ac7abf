/*
 * Checks how a code field spread over several boxes handles typing, deleting, pasting and the
 * keyboard. Each test renders a starting code, sends an event to one box and compares the text of
 * all boxes together with the index of the focused one.
 */
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import CodeField from './CodeField.vue'

function showField(code: string) {
  // An underscore stands for an empty box, here and in the expected text.
  const modelValue = [...code].map((digit) => digit.replace('_', ''))
  render(CodeField, { props: { label: 'Code', modelValue } })
  const boxes = screen.getAllByRole<HTMLInputElement>('textbox')
  const seen = () => [
    boxes.map(({ value }) => value || '_').join(''),
    boxes.findIndex((box) => box === document.activeElement),
  ]
  return { boxes, seen }
}

// In each event, `value` is the whole content of the box afterwards and `data` only what was
// added: "29" with data "9" puts 9 in the box. A paste fills from the first box, wherever it was
// made.
it.each([
  ['a digit', '______', 0, { value: '1', data: '1' }, ['1_____', 1]],
  ['a digit beside an old one', '123___', 1, { value: '29', data: '9' }, ['193___', 2]],
  ['a letter', '12____', 1, { value: '2x', data: 'x' }, ['1_____', 1]],
  ['a deletion', '12____', 1, { value: '' }, ['1_____', 1]],
  ['a code from the phone, after typing', '9_____', 1, { value: '123456' }, ['123456', 5]],
  ['too long a paste', '______', 2, { value: '12345678' }, ['345678', 5]],
  ['a paste in groups', '999999', 0, { value: '9123-456', data: '123-456' }, ['123456', 5]],
  ['a short paste', '999999', 4, { value: '123' }, ['123___', 3]],
])('takes %s', async (_, before, index, { value, ...event }, expected) => {
  const { boxes, seen } = showField(before)
  boxes[index]!.focus()
  boxes[index]!.value = value
  await fireEvent(boxes[index]!, new InputEvent('input', event))
  expect(seen()).toEqual(expected)
})

it('goes back over empty boxes and follows the arrow keys', async () => {
  const { boxes, seen } = showField('12____')
  await fireEvent.keyDown(boxes[2]!, { key: 'Backspace' })
  expect(seen()).toEqual(['1_____', 1])
  await fireEvent.keyDown(boxes[1]!, { key: 'ArrowLeft' })
  await fireEvent.keyDown(boxes[0]!, { key: 'ArrowLeft' })
  expect(seen()).toEqual(['1_____', 0])
})
