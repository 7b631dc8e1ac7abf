/*
 * Checks where the focus goes when the focused control is deleted or disabled, using a small list
 * with a dialog. The focus is moved by a mutation observer that runs after the DOM change, so the
 * tests wait for the result instead of reading it at once.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { beforeAll, expect, it } from 'vitest'
import { defineComponent, ref } from 'vue'
import { keepFocus } from './keptFocus'
import WvModal from './overlays/WvModal.vue'

const List = defineComponent({
  components: { WvModal },
  setup() {
    const rows = ref(['one', 'two', 'three'])
    const asked = ref<string>()
    const isBusy = ref(false)
    // Called without a name, as by the dialog's OK, it removes the row that was asked about.
    // Clearing `asked` closes the dialog.
    const remove = (name = asked.value) => {
      rows.value = rows.value.filter((row) => row !== name)
      asked.value = undefined
    }
    return { rows, asked, isBusy, remove }
  },
  template: `
    <ul>
      <li v-for="row in rows" :key="row">
        <button @click="remove(row)">Remove {{ row }}</button><button @click="asked = row">Ask for {{ row }}</button>
      </li>
    </ul>
    <p><button :disabled="isBusy" @click="isBusy = true">Save</button></p>
    <button @click="isBusy = false">Done</button>
    <WvModal :model-value="asked !== undefined" title="Sure?" @ok="remove()" />`,
})

/**
 * "Remove twoAsk for two" is the text of a whole entry, so it shows that the entry has the focus
 * and not one of its buttons.
 */
const focused = () => document.activeElement?.textContent ?? ''
const press = async (name: string) => {
  const button = screen.getByRole('button', { name })
  // `fireEvent.click` does not move the focus as a real click would.
  button.focus()
  await fireEvent.click(button)
}

// Once for all tests, because the listener and observer it adds to the page are not removed.
beforeAll(keepFocus)

it('moves the focus to the next entry of a list, then to the one before, then to the list', async () => {
  render(List)
  await press('Remove one')
  await waitFor(() => expect(focused()).toBe('Remove twoAsk for two'))
  await press('Remove three')
  await waitFor(() => expect(focused()).toBe('Remove twoAsk for two'))
  await press('Remove two')
  await waitFor(() => expect(document.activeElement?.tagName).toBe('UL'))
})

it('moves the focus to the next entry if a dialog deletes the entry that opened it', async () => {
  render(List)
  await press('Ask for one')
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('dialog')))
  await press('OK')
  await waitFor(() => expect(focused()).toBe('Remove twoAsk for two'))
})

it('returns the focus to a button that was disabled only for a moment', async () => {
  render(List)
  await press('Save')
  await waitFor(() => expect(document.activeElement?.tagName).toBe('P'))
  // This click leaves the focus on the paragraph. The focus returns to Save only if it has not
  // moved elsewhere meanwhile.
  await fireEvent.click(screen.getByRole('button', { name: 'Done' }))
  await waitFor(() => expect(focused()).toBe('Save'))
})

it('leaves any other focus unchanged', async () => {
  render(List)
  screen.getByRole('button', { name: 'Save' }).focus()
  await fireEvent.click(screen.getByRole('button', { name: 'Remove one' }))
  expect(focused()).toBe('Save')
})
