import { onMounted, onScopeDispose, ref } from 'vue'
import { findPlace, suggestPlaces, type PlaceSuggestion } from '@/platform/places'
import { useLatest } from '@/shell/guards/useAction'
import { placeRecord, type PlaceRecord } from '@/shell/places/placeRecord'
import { SignupDataStore } from '../../signupData'

// Outside of any step: a chosen place reaches the answers also when the step is left before its details come.
const choices = { location: useLatest(), destination: useLatest() }

/** The text of a place field; `keep` writes the place behind it to the answers, or takes it out of them. */
export function useClassicPlace(field: keyof typeof choices, keep: (place?: PlaceRecord) => void) {
  const { latest, forget } = choices[field]
  const startValue = SignupDataStore.get(field)
  const text = ref(startValue)
  let lastChosen = startValue
  let isShown = true

  async function choose({ placeId, description }: PlaceSuggestion): Promise<void> {
    text.value = lastChosen = description
    SignupDataStore.set(field, description)
    SignupDataStore.set(`${field}_place_id`, placeId)
    const place = await latest(findPlace(placeId))
    if (place) keep(placeRecord(description, place))
  }

  function textChanged(typed: string): void {
    text.value = typed
    if (typed === lastChosen) return
    forget()
    keep()
  }

  /** A text without a place behind it, such as the visitor's town, stands for the first place it finds. */
  async function resolveStartValue(): Promise<void> {
    if (!startValue || SignupDataStore.get(`${field}_place_id`)) return
    const [first] = await suggestPlaces(startValue)
    if (first && isShown && text.value === startValue && !SignupDataStore.get(`${field}_place_id`))
      await choose(first)
  }

  onMounted(resolveStartValue)
  onScopeDispose(() => (isShown = false))
  return { text, choose, textChanged }
}

export type ClassicPlace = ReturnType<typeof useClassicPlace>
