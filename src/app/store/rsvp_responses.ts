import { defineStore } from 'pinia'
import { computed, shallowReactive, toRefs } from 'vue'
import { expectShape, isLookup, isRecord } from '@/shell/guards/shape'
import type { GroupResponses, RsvpAnswerMap } from '@/shell/records/guests'
import { sendForData } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/resources/rsvp-responses'

/** The search and page that the responses page comes back to from one guest's details. */
export interface ResponsesSearch {
  searchText: string
  guestFilter: boolean
  partyFilter: boolean
  paginationIndex: number
}

/** The guests' answers to the RSVP form. */
export const useRsvpResponsesStore = defineStore('rsvp_responses', () => {
  const state = shallowReactive({
    rsvp_responses: {} as RsvpAnswerMap,
    group_responses: {} as GroupResponses,
    attendance_question_id: 0,
    meal_question_id: 0,
    response_count: 0,
    filters: null as ResponsesSearch | null,
  })

  /** The server sends the parties' flags among the answers, under "group". */
  function storeAnswers({ rsvp_responses }: Record<string, unknown>): void {
    if (!rsvp_responses) return
    const { group, ...answers } = expectShape(rsvp_responses, isLookup, 'a record of answers')
    state.group_responses = isRecord(group) ? group : {}
    state.rsvp_responses = answers as RsvpAnswerMap
  }

  const resource = useResource('rsvp_responses', state, {
    path: () => '/rsvp-responses/list',
    store(reply) {
      const data = expectShape(reply.data, isRecord, 'a reply with rsvp_responses')
      storeAnswers(data)
      state.attendance_question_id = Number(data.attendance_question_id ?? 0)
      state.meal_question_id = Number(data.meal_question_id ?? 0)
      state.response_count = Number(data.response_count ?? 0)
    },
  })

  async function deleteFor(path: string, guestIds: number[]): Promise<true> {
    storeAnswers(await sendForData(`${PATH}/${path}`, { guest_ids: guestIds }))
    resource._ts.value = Date.now()
    resource.outdated()
    return true
  }

  const answerFor = computed(
    () => (questionId: number, guestId: number) => state.rsvp_responses[questionId]?.[guestId] ?? '',
  )
  const attendanceOf = (guestId: number) =>
    guestId ? answerFor.value(state.attendance_question_id, guestId) : ''

  return {
    ...toRefs(state),
    ...resource,
    getRsvpResponses: computed(() => state.rsvp_responses),
    getAttendanceQuestionId: computed(() => state.attendance_question_id),
    getMealQuestionId: computed(() => state.meal_question_id),
    getResponseCount: computed(() => state.response_count),
    getFiltersAndPageNumber: computed(() => state.filters),
    answerFor,
    hasRespondedToRsvp: computed(() => (guestId: number) => attendanceOf(guestId) !== ''),
    isAttending: computed(() => (guestId: number) => attendanceOf(guestId).toLowerCase().includes('yes')),
    hasGroupResponded: computed(
      () => (groupId: number) => Boolean(groupId && state.group_responses[`gr_${groupId}`]),
    ),

    deleteGuestResponses: (guestIds: number[]) => deleteFor('delete-for-guests', guestIds),
    deleteGroupResponses: (guestIds: number[]) => deleteFor('delete-for-groups', guestIds),
    setFiltersAndPageNumber: (filters: ResponsesSearch | null) => void (state.filters = filters),
  }
})
