import { computed, ref, watch, type Ref } from 'vue'

/** A known person or a group. */
export interface KnownRecipient {
  key: string
  name: string
  description?: string
  /** One e-mail address, or several separated by spaces. */
  value: string
}

const FROM_LETTER = 2

/** The suggestions for the typed text, and the one that is marked with the arrow keys. */
export function useKnown(known: () => KnownRecipient[], typed: Ref<string>) {
  const marked = ref(-1)
  /** The list was closed. It opens again with the next letter. */
  const isDismissed = ref(false)

  const suggestions = computed(() => {
    const text = typed.value.trim().toLowerCase()
    if (text.length < FROM_LETTER || isDismissed.value) return []
    return known().filter(({ name, description = '' }) =>
      `${name} ${description}`.toLowerCase().includes(text),
    )
  })

  function mark(step: number): void {
    const count = suggestions.value.length
    if (count) marked.value = (marked.value + step + count) % count
  }

  watch(typed, () => {
    marked.value = -1
    isDismissed.value = false
  })
  return { suggestions, marked, mark, dismiss: () => void (isDismissed.value = true) }
}
