import { onMounted, ref } from 'vue'
import { suggestPlaces, type PlaceSuggestion } from '@/platform/services/places'
import { useHasLeft } from '@/shell/guards/useAction'
import { forgetPlace, keepPlace, type PlaceField } from '../../questions/chosenPlace'
import { SignupDataStore } from '../../signupData'

/** The text of a place field and the chosen place. */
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

  /** If no place was chosen for the text, as with the default town, the first search result is used. */
  async function resolveStartValue(): Promise<void> {
    if (!startValue || SignupDataStore.get(`${field}_place_id`)) return
    const [first] = (await suggestPlaces(startValue)) ?? []
    if (!first || hasLeft() || text.value !== startValue || SignupDataStore.get(`${field}_place_id`)) return
    // Changing the text would clear the selection of a couple that is about to overwrite it.
    await choose(wasEntered ? { ...first, description: startValue } : first)
  }

  onMounted(resolveStartValue)
  return { text, choose, textChanged, entered: () => void (wasEntered = true) }
}

export type ClassicPlace = ReturnType<typeof useClassicPlace>
