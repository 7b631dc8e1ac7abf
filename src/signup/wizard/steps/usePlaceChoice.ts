import { ref, watch } from 'vue'
import type { PlaceSuggestion } from '@/platform/services/places'
import { dropPendingPlace, forgetPlace, keepPlace, type PlaceField } from '../../questions/chosenPlace'
import { SignupDataStore } from '../../signupData'

/** The text of a place field and the chosen place. */
export function usePlaceChoice(field: PlaceField) {
  const text = ref(SignupDataStore.get(field))
  const isFinding = ref(false)

  watch(
    () => SignupDataStore.get(field),
    (chosen) => {
      if (chosen) text.value = chosen
    },
  )

  function textChanged(typed: string): void {
    dropPendingPlace(field)
    isFinding.value = false
    text.value = typed
    if (!typed) forgetPlace(field)
  }

  async function locationSelected({ placeId, name }: PlaceSuggestion): Promise<void> {
    text.value = name
    isFinding.value = true
    await keepPlace(field, placeId, name)
    isFinding.value = false
  }

  /** Whether the text is that of the chosen place, unedited. */
  const isChosen = () => text.value !== '' && text.value === SignupDataStore.get(field)

  return { text, textChanged, locationSelected, isChosen, isFinding }
}
