import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import type { Trace } from '@/shell/changes/confirmed'
import { additionsTo, holdsFields } from '@/shell/changes/traces'
import { RefusedError } from '@/shell/failures'
import { readAs, isBoolean, isText, listOf, nullable, shape } from '@/shell/guards/shape'
import { isQuestion, type RsvpQuestion } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/resources/rsvp-questions'

export interface QuestionToSave {
  question_type: RsvpQuestion['question_type']
  question_text: string
  question_required?: RsvpQuestion['required']
  /** Without it a new question is added. */
  question_id?: number
  question_options?: string[]
}

/** Whether the form has responses and therefore cannot be changed. */
export class FormLockedError extends RefusedError {
  override name = 'FormLockedError'

  constructor(reply: unknown) {
    super(reply, undefined, 'Locked')
  }
}

interface FormReply {
  rsvp_questions: RsvpQuestion[] | null
  form_locked: boolean | null
  rsvp_preview_url: string | null
}

/** The id can be a string, as in a route. */
type QuestionId = number | string | null | undefined

const hasId = (question: RsvpQuestion | undefined, id: QuestionId) =>
  question !== undefined && String(question.id) === String(id)

const isFormReply = shape<FormReply>({
  rsvp_questions: nullable(listOf(isQuestion)),
  form_locked: nullable(isBoolean),
  rsvp_preview_url: nullable(isText),
})

/** The couple's RSVP form. */
export const useRsvpQuestionsStore = defineStore('rsvp_questions', () => {
  const state = shallowReactive({
    rsvp_questions: [] as RsvpQuestion[],
    is_rsvp_form_locked: false,
    rsvp_preview_url: '',
  })
  const saysLocked = (reply: FormReply) => Boolean(reply.form_locked)

  const resource = useResource('rsvp_questions', state, {
    path: () => '/rsvp-questions/get-questions',
    store({ data }) {
      const reply = readAs(data, isFormReply, 'an RSVP form')
      state.rsvp_questions = reply.rsvp_questions ?? state.rsvp_questions
      state.is_rsvp_form_locked = saysLocked(reply)
      state.rsvp_preview_url = reply.rsvp_preview_url ?? ''
    },
  })

  /** The response to every change contains the whole form, or says that it is locked. */
  async function change(path: string, body: object, ifLost: Trace): Promise<true> {
    const reply = await sendForData(`${PATH}/${path}`, body, { expect: isFormReply, ifLost })
    if (reply && saysLocked(reply)) {
      state.is_rsvp_form_locked = true
      throw new FormLockedError(reply)
    }
    state.rsvp_questions = reply?.rsvp_questions ?? state.rsvp_questions
    return true
  }

  const getQuestionById = (id: QuestionId) => state.rsvp_questions.find((question) => hasId(question, id))
  const additions = additionsTo(resource.load, () =>
    resource._ts.value > 0 ? state.rsvp_questions : undefined,
  )

  function saveOrUpdateQuestion(question: QuestionToSave): Promise<true> {
    const { question_id: id, question_type, question_text: text, question_required: required } = question
    const saved = { question_type, question: text, options: question.question_options ?? [], required }
    const stored = () => {
      const held = getQuestionById(id)
      return { ...held, options: held?.options ?? [] }
    }
    const ifLost = id
      ? holdsFields(resource.load, stored, saved)
      : additions(JSON.stringify(question), (added) => added.some((one) => one.question === text))
    return change('add-update-question', question, ifLost)
  }

  const deleteRsvpQuestion = (id: number): Promise<true> =>
    change(
      'delete-question',
      { question_id: id },
      { reload: resource.load, isMade: () => !getQuestionById(id), isRefusedIfRepeated: true },
    )

  function isMealQuestion(id: QuestionId): boolean {
    const second = state.rsvp_questions[1]
    return hasId(second, id) && Boolean(second?.question.includes('meal'))
  }

  return {
    ...toRefs(state),
    ...resource,
    isLive: true,
    hasActiveForm: computed(() => state.rsvp_questions.length > 0),
    getQuestionById,
    /** The first question is always the one about attendance. */
    isFirstQuestion: (id: QuestionId) => hasId(state.rsvp_questions[0], id),
    isMealQuestion,

    startNewRsvpForm: () =>
      change('start-new', {}, { reload: resource.load, isMade: () => state.rsvp_questions.length > 0 }),
    saveOrUpdateQuestion,
    deleteRsvpQuestion,
  }
})
