import { productAnalytics } from '@/platform/tracking/analytics'
import type { FormErrors } from '@/shell/forms/useForm'
import { keysFor } from '@/shell/forms/keepEdits'
import type { RsvpQuestion } from '@/shell/records/guests'
import type { QuestionToSave } from '../../store/rsvp_questions'

export const MIN_CHOICES = 2
export const MAX_CHOICES = 5

export interface Choice {
  /** Identifies the choice when it is moved. */
  key: string
  text: string
}

export interface QuestionValues {
  questionType: RsvpQuestion['question_type']
  questionText: string
  options: Choice[]
  questionRequired: boolean
}

let added = 0
export const newChoice = (): Choice => ({ key: `added ${++added}`, text: '' })

function choicesFrom(texts: string[]): Choice[] {
  const keys = keysFor(texts)
  return texts.map((text, place) => ({ key: keys[place]!, text }))
}

/** Choices would be lost if a question without a kind became a short text question. */
const kindOf = ({ question_type, options }: RsvpQuestion) =>
  question_type || (options?.length ? 'MULTIPLE_CHOICE' : 'FREE_ANSWER')

/** A kind that this version of the app does not know can have choices, too. */
export const hasChoices = (kind: string, { length }: readonly unknown[]) =>
  kind === 'MULTIPLE_CHOICE' || (kind !== 'FREE_ANSWER' && length > 0)

export const valuesOf = (question?: RsvpQuestion): QuestionValues => ({
  questionType: question ? kindOf(question) : 'MULTIPLE_CHOICE',
  questionText: question?.question ?? '',
  options: choicesFrom(question ? (question.options ?? []) : ['', '']),
  questionRequired: Boolean(question?.required),
})

/** Choices are kept in the form for a short text question, but neither checked nor sent. */
const choicesOf = ({ questionType, options }: QuestionValues) =>
  hasChoices(questionType, options) ? options.map(({ text }) => text) : undefined

export const toQuestion = (values: QuestionValues): QuestionToSave => ({
  question_type: values.questionType,
  question_text: values.questionText,
  question_required: values.questionRequired,
  question_options: choicesOf(values),
})

/** A stored question may keep more choices than a new one can get. */
export function checkQuestion(values: QuestionValues, stored?: RsvpQuestion): FormErrors<QuestionValues> {
  const mostChoices = Math.max(MAX_CHOICES, stored?.options?.length ?? 0)
  const errors: FormErrors<QuestionValues> = {
    questionText: !values.questionText.trim() && 'Please enter a Question',
  }
  choicesOf(values)?.forEach((text, index) => {
    const isTooMany = index >= mostChoices && `There is room for ${mostChoices} choices. Please remove one.`
    errors[`options.${index}.text`] = isTooMany || (!text.trim() && 'Please enter Answer Choice')
  })
  return errors
}

export function trackQuestion(question: QuestionToSave): void {
  productAnalytics.track('rsvp_question_edit', {
    question_name: question.question_text,
    question_type: question.question_type,
    is_required: Boolean(question.question_required),
    ...(question.question_options && { response_options: JSON.stringify(question.question_options) }),
  })
}
