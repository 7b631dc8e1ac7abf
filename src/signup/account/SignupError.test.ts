import { expect, it } from 'vitest'
import { NoAnswerError, RefusedError } from '@/shell/failures'
import { genericError, SignupError } from './SignupError'

const refused = (status: number, data: unknown) => new RefusedError(data, status)
const meta = { validation_errors: { email: ['Taken', '<i>Sorry</i>'], phone: ['Too short'] } }

it.each([
  ['refused fields', refused(422, { error: { code: 3501, detail: 'Check', meta } }), 'Check\nTaken\n<i>Sorry</i>\nToo short'],
  ['refused without fields', refused(422, { error: { code: 3501, detail: 'Check' } }), `Error\n${genericError}`],
  ['another code', refused(422, { message: 'Oh', error: { code: 1, detail: 'No', meta } }), 'Oh\nNo'],
  ['a message only', refused(500, { message: 'Down' }), 'Error\nDown'],
  ['a page in place of an answer', refused(502, '<html>'), `Error\n${genericError}`],
  ['no reply', new NoAnswerError(), 'Error\nAn error occured, please try again'],
  ['nothing sent', new Error('No token'), 'Error\nNo token'],
])('reads %s', (_what, failure, text) => {
  expect(new SignupError(failure).toString()).toBe(text)
}) // prettier-ignore

it('shows the server’s texts as text in markup', () => {
  const error = new SignupError(refused(422, { error: { code: 3501, detail: 'Check', meta } }))
  expect(error.toHtml()).toContain('Check<br />\nTaken<br />\n&#60;i&#62;Sorry')
})
