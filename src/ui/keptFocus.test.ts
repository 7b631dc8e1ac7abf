import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { defineComponent, nextTick, ref, useTemplateRef } from 'vue'
import { useKeptFocus } from './keptFocus'

const Rows = defineComponent({
  setup() {
    const rows = ref(['one', 'two'])
    const isAdded = ref(false)
    useKeptFocus(useTemplateRef<HTMLElement>('root'))
    return { rows, isAdded }
  },
  template: `
    <div ref="root">
      <ul><li v-for="row in rows" :key="row"><button @click="rows.shift()">Remove {{ row }}</button></li></ul>
      <p><button :disabled="isAdded" @click="isAdded = true">Add</button></p>
    </div>`,
})

it('moves the focus from a removed or disabled control, and leaves any other focus unchanged', async () => {
  render(Rows)
  await nextTick()
  const press = async (name: string) => {
    const button = screen.getByRole('button', { name })
    button.focus()
    await fireEvent.click(button)
  }
  await press('Remove one')
  await waitFor(() => expect(document.activeElement?.tagName).toBe('UL'))
  await press('Add')
  await waitFor(() => expect(document.activeElement?.tagName).toBe('P'))

  screen.getByRole('button', { name: 'Remove two' }).focus()
  document.querySelector('p')!.remove()
  await Promise.resolve()
  expect(document.activeElement?.textContent).toBe('Remove two')
})
