import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { ConflictError } from '@/shell/failures'
import {
  isLookup,
  isNumeric,
  isSet,
  isText,
  lookupOf,
  nullable,
  orElse,
  readAs,
  shape,
} from '@/shell/guards/shape'
import type { GroupResponses, RsvpAnswerMap } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/resources/rsvp-responses'

/** The search and the page of a screen with the guest list, kept while the details of a guest are open. */
export interface SavedSearch {
  searchText: string
  guestFilter: boolean
  partyFilter: boolean
  attendFilter: boolean
  notAttendFilter: boolean
  noResponseFilter: boolean
  paginationIndex: number
  /** The scroll position. */
  scrollTop: number
}

interface AnswersReply {
  /** The answers by question id, and the flags of the parties under "group". */
  rsvp_responses: Record<string, Record<string, unknown> | null> | null
  attendance_question_id: number | string | null
  meal_question_id: number | string | null
  response_count: number | string | null
}

const isAnswersReply = shape<AnswersReply>({
  rsvp_responses: nullable(lookupOf(nullable(isLookup))),
  attendance_question_id: nullable(isNumeric),
  meal_question_id: nullable(isNumeric),
  response_count: nullable(isNumeric),
})
const isAnswerMap = lookupOf(orElse(lookupOf(nullable(isText)), {}))

/** The guests' answers to the RSVP form. */
export const useRsvpResponsesStore = defineStore('rsvp_responses', () => {
  const state = shallowReactive({
    rsvp_responses: {} as RsvpAnswerMap,
    group_responses: {} as GroupResponses,
    attendance_question_id: 0,
    meal_question_id: 0,
    response_count: 0,
    filters: null as SavedSearch | null,
  })

  function storeAnswers({ rsvp_responses }: AnswersReply): void {
    if (!rsvp_responses) return
    const { group, ...answers } = rsvp_responses
    state.rsvp_responses = readAs(answers, isAnswerMap, 'a record of answers')
    state.group_responses = group ?? {}
  }

  const resource = useResource('rsvp_responses', state, {
    path: () => '/rsvp-responses/list',
    store({ data }) {
      const reply = readAs(data, isAnswersReply, 'a reply with rsvp_responses')
      storeAnswers(reply)
      state.attendance_question_id = Number(reply.attendance_question_id ?? 0)
      state.meal_question_id = Number(reply.meal_question_id ?? 0)
      state.response_count = Number(reply.response_count ?? 0)
    },
  })

  async function deleteFor(path: string, guestIds: number[]): Promise<true> {
    // Without the questions that these guests have not answered: other guests can be the first to answer one.
    const given = () =>
      JSON.stringify(
        Object.values(state.rsvp_responses)
          .map((answers) => guestIds.map((id) => answers[id]))
          .filter((answers) => answers.some(Boolean)),
      )
    const before = given()
    await resource.loadAnew()
    // A guest may have answered again, because the partner has deleted the former answers.
    if (given() !== before)
      throw new ConflictError('Nothing was deleted, because these answers have changed in the meantime.')
    const reply = await sendForData(
      `${PATH}/${path}`,
      { guest_ids: guestIds },
      { expect: isAnswersReply, ifLost: { reload: resource.load, isMade: () => given() !== before } },
    )
    if (reply) storeAnswers(reply)
    resource._ts.value = Date.now()
    // The response does not contain the new number of responses.
    void resource.refresh()
    return true
  }

  const answerFor = (questionId: number, guestId: number) => state.rsvp_responses[questionId]?.[guestId] ?? ''
  const attendanceOf = (guestId: number) => (guestId ? answerFor(state.attendance_question_id, guestId) : '')

  return {
    ...toRefs(state),
    ...resource,
    isLive: true,
    answerFor,
    hasRespondedToRsvp: (guestId: number) => attendanceOf(guestId) !== '',
    isAttending: (guestId: number) => attendanceOf(guestId).toLowerCase().includes('yes'),
    hasGroupResponded: (groupId: number) => groupId > 0 && isSet(state.group_responses[`gr_${groupId}`]),

    deleteGuestResponses: (guestIds: number[]) => deleteFor('delete-for-guests', guestIds),
    deleteGroupResponses: (guestIds: number[]) => deleteFor('delete-for-groups', guestIds),
  }
})
