import type { Router } from 'vue-router'
import type { SignupData, SignupDataStore } from '../signupData'

const positions = { type: 1, couple: 2, 'date-location': 3, destination: 4, payment: 5, email: 6 }

export type Step = keyof typeof positions

/** The first step before or at the given one whose answers are missing. */
export function incompleteStep(
  current: string,
  answers: Pick<typeof SignupDataStore, 'get'>,
): Step | undefined {
  const position = positions[current as Step] ?? positions.type
  const isMissing = (...fields: (keyof SignupData)[]) => fields.some((field) => !answers.get(field))
  const occasion = answers.get('selected_occasion')
  const types = answers.get('event_types')
  const isJourney = types.length === 1 && ['honeymoon', 'trip'].includes(types[0] ?? '')

  if (!occasion || !types.length) return 'type'
  if (position >= 2 && isMissing('fname', 'lname', 'partner_fname', 'partner_lname')) return 'couple'
  if (position >= 3) {
    if (occasion === 'marriage' && isMissing('location', 'event_date')) return 'date-location'
    if (occasion === 'anniversary' && isMissing('anniversary_number', 'anniversary_date'))
      return 'date-location'
  }
  if (position >= 4 && isJourney) {
    const isPlaceOpen = isMissing('destination') && !answers.get('destination_unknown')
    if (isPlaceOpen || (isMissing('departure_date') && !answers.get('departue_not_sure')))
      return 'destination'
  }
  if (position >= 5 && isMissing('country', 'legal_first_name', 'legal_last_name')) return 'payment'
  return undefined
}

/** Takes the step's place in the history: the way back would only lead here again. */
export function redirectToIncompleteStep(answers: typeof SignupDataStore, router: Router): void {
  const current = String(router.currentRoute.value.name)
  const target = incompleteStep(current, answers)
  if (target && target !== current) void router.replace({ name: target })
}
