import { render } from '@testing-library/vue'
import { beforeAll, expect, it } from 'vitest'
import { defineComponent, ref } from 'vue'
import { keepTranslationsCurrent } from './translatedText'

beforeAll(keepTranslationsCurrent)

function translateAsChrome(text: ChildNode) {
  const font = document.createElement('font')
  font.textContent = ' translated'
  text.before(font)
  text.remove()
}

function translateAsSafari(text: ChildNode) {
  const { parentNode, nextSibling } = text
  text.remove()
  parentNode!.insertBefore(document.createTextNode(' translated'), nextSibling)
}

it.each([translateAsChrome, translateAsSafari])('%o: the page shows new texts', async (translate) => {
  const count = ref(0)
  const { container } = render(
    defineComponent({ setup: () => ({ count }), template: '<p><b>Selected:</b> {{ count }}</p>' }),
  )
  for (const next of [1, 2]) {
    translate(container.firstElementChild!.lastChild!)
    await expect.poll(() => container.textContent).toBe('Selected: translated')
    count.value = next
    await expect.poll(() => container.textContent).toBe(`Selected: ${next}`)
  }
})
