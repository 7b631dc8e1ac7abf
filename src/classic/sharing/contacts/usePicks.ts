import { refDebounced } from '@vueuse/core'
import { computed, reactive, ref, shallowReactive } from 'vue'
import { plainText } from '@/shell/plainText'

export interface PickRow {
  key: string
  name: string
  email: string
}

const TYPING_PAUSE = 100

/**
 * Selectable rows with a search. The selection includes hidden rows. Do not destructure it: its properties are not
 * refs.
 */
export function usePicks<Row extends PickRow>(
  rows: () => Row[],
  /** A further filter besides the search. */
  passes: (row: Row) => boolean = () => true,
) {
  const searchText = ref('')
  const settledText = refDebounced(searchText, TYPING_PAUSE)
  const ticked = shallowReactive(new Set<string>())

  const visible = computed(() => {
    const text = searchText.value && plainText(settledText.value)
    return rows().filter(
      (row) => passes(row) && [row.name, row.email].some((part) => plainText(part).includes(text)),
    )
  })

  function toggle({ key }: Row): void {
    if (!ticked.delete(key)) ticked.add(key)
  }

  return reactive({
    searchText,
    search: (text = '') => void (searchText.value = text),
    visible,
    total: computed(() => rows().length),
    isFiltered: computed(() => visible.value.length < rows().length),
    /** In the order of the rows. */
    selected: computed(() => rows().filter(({ key }) => ticked.has(key))),
    has: ({ key }: Row) => ticked.has(key),
    toggle,
    all: () => visible.value.forEach(({ key }) => ticked.add(key)),
    none: () => ticked.clear(),
  })
}

/** Replaces a missing name by the part of the e-mail address before "@". */
export const nameFrom = (name: string, email: string) => name.trim() || email.split('@')[0] || email
