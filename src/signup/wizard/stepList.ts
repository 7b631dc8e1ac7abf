import type { Component } from 'vue'
import { hasDestination, type SignupData, type SignupDataStore } from '../signupData'

export type Answers = Pick<typeof SignupDataStore, 'get'>

interface SignupStep {
  view: () => Promise<Component>
  /** Whether a required answer is missing. Later steps then redirect to this one. */
  isOpen?: (answers: Answers) => boolean
  /** False if the couple skips the step. */
  isNeeded?: () => boolean
}

const isMissing = ({ get }: Answers, ...fields: (keyof SignupData)[]) => fields.some((field) => !get(field))

function isJourney({ get }: Answers): boolean {
  const [type = '', ...others] = get('event_types')
  return others.length === 0 && ['honeymoon', 'trip'].includes(type)
}

/** The steps in their order, which determines the routes, the step numbers, Next and Back. */
const steps = {
  type: {
    view: () => import('./steps/TypeView.vue'),
    isOpen: (answers) => isMissing(answers, 'selected_occasion') || !answers.get('event_types').length,
  },
  couple: {
    view: () => import('./steps/CoupleView.vue'),
    isOpen: (answers) => isMissing(answers, 'fname', 'lname', 'partner_fname', 'partner_lname'),
  },
  'date-location': {
    view: () => import('./steps/DateLocationView.vue'),
    isOpen(answers) {
      const occasion = answers.get('selected_occasion')
      if (occasion === 'marriage') return isMissing(answers, 'location', 'event_date')
      return occasion === 'anniversary' && isMissing(answers, 'anniversary_number', 'anniversary_date')
    },
  },
  destination: {
    view: () => import('./steps/DestinationView.vue'),
    isOpen: (answers) =>
      isJourney(answers) &&
      ((isMissing(answers, 'destination') && !answers.get('destination_unknown')) ||
        (isMissing(answers, 'departure_date') && !answers.get('departue_not_sure'))),
    isNeeded: hasDestination,
  },
  payment: {
    view: () => import('./steps/PaymentView.vue'),
    isOpen: (answers) => isMissing(answers, 'country', 'legal_first_name', 'legal_last_name'),
  },
  email: { view: () => import('./steps/EmailView.vue') },
} satisfies Record<string, SignupStep>

export type StepName = keyof typeof steps
export const stepList = Object.entries<SignupStep>(steps).map(([name, step]) => ({
  ...step,
  name: name as StepName,
}))

const positionOf = (name: unknown) => stepList.findIndex((step) => step.name === name)
const isNeeded = (step: SignupStep) => step.isNeeded?.() ?? true

export const stepAfter = (name: unknown) => stepList.slice(positionOf(name) + 1).find(isNeeded)
export const stepBefore = (name: StepName) => stepList.slice(0, positionOf(name)).filter(isNeeded).at(-1)

/** For "Step 2 of 5". The last step has no number. */
export const stepCount = (name: StepName) => ({ step: positionOf(name) + 1, lastStep: stepList.length - 1 })

/** The first step, up to the given one, that lacks a required answer. */
export const incompleteStep = (name: StepName, answers: Answers): StepName | undefined =>
  stepList.slice(0, positionOf(name) + 1).find(({ isOpen }) => isOpen?.(answers))?.name

/** The step to redirect to: one that lacks answers, or the next one if this couple skips the given step. */
export function redirectedStep(name: StepName, answers: Answers): StepName | undefined {
  const step = stepList[positionOf(name)]
  return step && !isNeeded(step) ? stepAfter(name)?.name : incompleteStep(name, answers)
}
