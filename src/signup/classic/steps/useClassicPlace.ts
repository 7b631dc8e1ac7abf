import { onMounted, ref } from 'vue'
import { suggestPlaces, type PlaceSuggestion } from '@/platform/services/places'
import { useHasLeft } from '@/shell/guards/useAction'
import { forgetPlace, keepPlace, type PlaceField } from '../../questions/chosenPlace'
import { SignupDataStore } from '../../signupData'

/** The text of a place field and the place behind it. */
export function useClassicPlace(field: PlaceField) {
  const startValue = SignupDataStore.get(field)
  const text = ref(startValue)
  let lastChosen = startValue
  let wasEntered = false
  const hasLeft = useHasLeft()

  async function choose({ placeId, description }: PlaceSuggestion): Promise<void> {
    text.value = lastChosen = description
    SignupDataStore.set(field, description)
    SignupDataStore.set(`${field}_place_id`, placeId)
    await keepPlace(field, placeId, description)
  }

  function textChanged(typed: string): void {
    text.value = typed
    if (typed !== lastChosen) forgetPlace(field)
  }

  /** A text without a place behind it, such as the visitor's town, stands for the first place it finds. */
  async function resolveStartValue(): Promise<void> {
    if (!startValue || SignupDataStore.get(`${field}_place_id`)) return
    const [first] = (await suggestPlaces(startValue)) ?? []
    if (!first || hasLeft() || text.value !== startValue || SignupDataStore.get(`${field}_place_id`)) return
    // Another text would take the selection from a couple that is about to type over this one.
    await choose(wasEntered ? { ...first, description: startValue } : first)
  }

  onMounted(resolveStartValue)
  return { text, choose, textChanged, entered: () => void (wasEntered = true) }
}

export type ClassicPlace = ReturnType<typeof useClassicPlace>
