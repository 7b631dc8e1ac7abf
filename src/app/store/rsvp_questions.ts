import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { expectShape, isRecord, listOf, shape } from '@/shell/guards/shape'
import type { RsvpQuestion } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/resources/rsvp-questions'

export interface QuestionToSave {
  question_type: RsvpQuestion['question_type']
  question_text: string
  question_required?: boolean
  /** Without it a new question is added. */
  question_id?: number
  question_options?: string[]
}

type QuestionId = number | string | null | undefined

const isForm = listOf(shape<RsvpQuestion>({}))

/** The couple's RSVP form. */
export const useRsvpQuestionsStore = defineStore('rsvp_questions', () => {
  const state = reactive({
    rsvp_questions: [] as RsvpQuestion[],
    /** Answers have come in, so the form cannot be edited. */
    is_rsvp_form_locked: false,
    rsvp_preview_url: '',
  })

  function storeForm({ rsvp_questions }: Record<string, unknown>): void {
    if (!rsvp_questions) return
    state.rsvp_questions = expectShape(rsvp_questions, isForm, 'an RSVP form')
  }

  const resource = useResource('rsvp_questions', state, {
    path: () => '/rsvp-questions/get-questions',
    store(reply) {
      const data = expectShape(reply.data, isRecord, 'a reply with rsvp_questions')
      storeForm(data)
      state.is_rsvp_form_locked = Boolean(data.form_locked)
      state.rsvp_preview_url = typeof data.rsvp_preview_url === 'string' ? data.rsvp_preview_url : ''
    },
  })

  async function change(path: string, body: object): Promise<true> {
    const data = await sendForData(`${PATH}/${path}`, body)
    resource.outdated()
    if (data.form_locked) {
      state.is_rsvp_form_locked = true
      // The screens tell a locked form from a failure by this bare text.
      throw 'Locked'
    }
    storeForm(data)
    return true
  }

  /** A route names a question by its id as a text. */
  const has = (question: RsvpQuestion | undefined, id: QuestionId) =>
    question !== undefined && String(question.id) === String(id)

  return {
    ...toRefs(state),
    ...resource,
    hasActiveForm: computed(() => state.rsvp_questions.length > 0),
    rsvpQuestions: computed(() => state.rsvp_questions),
    isRsvpFormLocked: computed(() => state.is_rsvp_form_locked),
    rsvpPreviewUrl: computed(() => state.rsvp_preview_url),
    getQuestionById: computed(
      () => (id: QuestionId) => state.rsvp_questions.find((question) => has(question, id)),
    ),
    /** The first question is always the one about attendance. */
    isFirstQuestion: computed(() => (id: QuestionId) => has(state.rsvp_questions[0], id)),
    isMealQuestion: computed(() => (id: QuestionId) => {
      const second = state.rsvp_questions[1]
      return has(second, id) && Boolean(second?.question.includes('meal'))
    }),

    startNewRsvpForm: () => change('start-new', {}),
    saveOrUpdateQuestion: (question: QuestionToSave) => change('add-update-question', question),
    deleteRsvpQuestion: (id: number) => change('delete-question', { question_id: id }),
  }
})
