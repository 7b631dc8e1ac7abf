import type { RsvpQuestion } from '@/shell/records/guests'
import type { Guests } from '../../records/guests'
import type { ServiceApp } from '../../app'
import { csvDownload, type Sheet } from '../../spreadsheets/spreadsheet'
import { notFound } from '../answers'
import { countedAnswers } from './rsvpReply'

const PATH = '/users/resources/rsvp-responses'
const nameColumns = ['Party', 'First Name', 'Last Name']

/** A row for each guest, with the answers to these questions. Parties are numbered in the order of the list. */
function answerRows(guests: Guests, questions: RsvpQuestion[]): Sheet {
  const answers = countedAnswers(guests)
  return guests.groups.flatMap(({ guests }, party) =>
    guests.map(({ id, fname, lname }) => [
      party + 1,
      fname,
      lname,
      ...questions.map((question) => answers[question.id]?.[id]),
    ]),
  )
}

const heads = (questions: RsvpQuestion[]) => [...nameColumns, ...questions.map(({ question }) => question)]

export function rsvpFiles(app: ServiceApp): void {
  app.get(`${PATH}/get-full-csv`, (context) => {
    const { guests } = context.var.couple
    const rows = answerRows(guests, guests.questions)
    return csvDownload(context, 'RSVP_Responses.csv', [heads(guests.questions), ...rows])
  })

  app.get(`${PATH}/get-csv-for-responses`, (context) => {
    const { guests } = context.var.couple
    const ids = context.req.query('question_ids')?.split(',').map(Number) ?? []
    const questions = guests.questions.filter(({ id }) => ids.includes(id))
    if (!questions.length) return notFound(context)
    const rows = answerRows(guests, questions).filter((row) => row.slice(nameColumns.length).some(Boolean))
    return csvDownload(context, 'RSVP_Answers.csv', [heads(questions), ...rows])
  })
}
