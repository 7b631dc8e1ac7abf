import { computed, ref, watch, type Ref } from 'vue'

/** Somebody whom the couple knows, or a group. */
export interface KnownRecipient {
  key: string
  name: string
  description?: string
  /** One address, or several separated by blanks. */
  value: string
}

const FROM_LETTER = 2

/** Who fits what is typed, and which of them is marked by the arrow keys. */
export function useKnown(known: () => KnownRecipient[], typed: Ref<string>) {
  const marked = ref(-1)
  /** The couple has closed the list; it comes again with the next letter. */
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
