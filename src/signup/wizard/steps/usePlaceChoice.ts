import { ref, watch } from 'vue'
import { findPlace, type PlaceSuggestion } from '@/platform/places'
import { placeRecord, type PlaceRecord } from '@/shell/places/placeRecord'
import { useLatest } from '@/shell/guards/useAction'
import { SignupDataStore, type SignupData } from '../../signupData'

// Outside of any step: what was chosen reaches the answers also when the step is left before the reply.
const choices = { location: useLatest(), destination: useLatest() }

type Field = keyof typeof choices
type PlaceAnswers = Partial<
  Pick<SignupData, Extract<keyof SignupData, `${'location' | 'destination'}${string}`>>
>

function keep(answers: PlaceAnswers): void {
  for (const [field, value] of Object.entries(answers)) {
    SignupDataStore.set(field as keyof PlaceAnswers, value as never)
  }
}

/** The text of a place field and the place behind it, which the answers hold as `location…` or `destination…`. */
export function usePlaceChoice(field: Field, answersOf: (place?: PlaceRecord) => PlaceAnswers) {
  const { latest, forget } = choices[field]
  const text = ref(SignupDataStore.get(field))
  const isFinding = ref(false)

  watch(
    () => SignupDataStore.get(field),
    (chosen) => {
      if (chosen) text.value = chosen
    },
  )

  function textChanged(typed: string): void {
    forget()
    isFinding.value = false
    text.value = typed
    if (!typed) keep(answersOf())
  }

  async function locationSelected({ placeId, name }: PlaceSuggestion): Promise<void> {
    text.value = name
    isFinding.value = true
    const place = await latest(findPlace(placeId))
    isFinding.value = false
    if (place) keep(answersOf(placeRecord(name, place)))
  }

  /** The shown text is the chosen place, not something typed over it. */
  const isChosen = () => text.value !== '' && text.value === SignupDataStore.get(field)

  return { text, textChanged, locationSelected, isChosen, isFinding }
}
