import { fireEvent, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { changeSection, changeWedding } from '@service/records/facts'
import { sectionOf } from '@service/records/website'
import { section, showWebsite } from '@tests/support/areas/website'

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
const isSaveOff = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' }).disabled

it('writes the day on which the date falls in UTC', async () => {
  await showWebsite({
    as: 'guest',
    change: (couple) => changeWedding(couple, { date: '2024-06-14T22:30:00-07:00' }),
  })
  section('WEDDING_DATE').getByText('Saturday, June 15, 2024')
})

it('announces a change of plans', async () => {
  const { sent } = await showWebsite({ change: (couple) => changeWedding(couple, { date: '2031-05-04' }) })
  await press('Edit Date')
  await fireEvent.click(field('Change of plans'))
  expect([field('Original Date').value, field('New Date').value]).toEqual(['2031-05-04', '2031-05-04'])
  await fireEvent.update(field('New Date'), '')
  await fireEvent.blur(field('New Date'))
  expect(field('New Date').getAttribute('aria-invalid')).toBe('true')
  expect(field('Original Date').getAttribute('aria-invalid')).toBeNull()
  await fireEvent.update(field('New Date'), '2031-09-06')
  await fireEvent.update(field('Title'), 'A little later')
  await fireEvent.update(field('Note to Guests'), 'n'.repeat(101))
  expect(isSaveOff()).toBe(true)
  await fireEvent.update(field('Note to Guests'), 'Same place')
  await press('Save')
  await screen.findByText('Wedding Date changes saved')
  expect(sent('update_draft_date_and_time')).toEqual([
    {
      date: '2031-09-06',
      original_date: '2031-05-04',
      has_change_of_plans: true,
      title: 'A little later',
      note_to_guests: 'Same place',
    },
  ])
  for (const text of ['A little later', 'May 4, 2031', 'September 6, 2031'])
    section('WEDDING_DATE').getByText(text)
  expect(screen.getByRole('banner').textContent).toContain('September 06, 2031')
})

const CHANGE = 'Change of plans'
const [JUNE, SEPTEMBER, OCTOBER] = ['2031-06-12', '2031-09-18', '2031-10-02'] as const

it.each([
  ['typed first', JUNE, false, [['Date', SEPTEMBER], CHANGE], [JUNE, SEPTEMBER]],
  ['typed first, ticked twice', JUNE, false, [['Date', SEPTEMBER], CHANGE, CHANGE], [SEPTEMBER]],
  ['typed later', JUNE, false, [CHANGE, ['New Date', SEPTEMBER], CHANGE, CHANGE], [JUNE, SEPTEMBER]],
  ['typed later, taken back', JUNE, false, [CHANGE, ['New Date', SEPTEMBER], CHANGE], [JUNE]],
  ['typed again', JUNE, false, [CHANGE, ['New Date', SEPTEMBER], CHANGE, ['Date', OCTOBER], CHANGE], [JUNE, OCTOBER]],
  ['saved before', SEPTEMBER, true, [CHANGE, CHANGE], [JUNE, SEPTEMBER]],
  ['saved before, typed again', SEPTEMBER, true, [CHANGE, ['Date', OCTOBER], CHANGE], [JUNE, OCTOBER]],
  ['no saved date', null, false, [['Date', JUNE], CHANGE, ['New Date', SEPTEMBER], CHANGE, CHANGE], [JUNE, SEPTEMBER]],
] as const)('knows the original date from the new one: %s', async (_, date, isChanged, steps, days) => {
  await showWebsite({
    change(couple) {
      changeWedding(couple, { date })
      if (isChanged) changeSection(couple, 'WEDDING_DATE', { has_change_of_plans: true, original_date: JUNE })
    },
  })
  await press(date ? 'Edit Date' : 'Add the date')
  for (const step of steps) {
    if (step === CHANGE) await fireEvent.click(field(CHANGE))
    else await fireEvent.update(field(step[0]), step[1])
  }
  const fields = screen.getByRole('dialog').querySelectorAll<HTMLInputElement>('[type=date]')
  expect(Array.from(fields, ({ value }) => value)).toEqual(days)
}) // prettier-ignore

it('does not move the wedding back to a first date that is left over', async () => {
  const { sent } = await showWebsite({
    change(couple) {
      changeWedding(couple, { date: '2031-09-06' })
      sectionOf(couple.website, 'WEDDING_DATE').draft_module_data = {
        original_date: '2031-05-04',
        title: 'Later',
      }
    },
  })
  await press('Edit Date')
  await press('Save')
  await screen.findByText('Wedding Date changes saved')
  expect(sent('update_draft_date_and_time')).toEqual([{ date: '2031-09-06' }])
})

it('accepts a first date, but no missing or incomplete one', async () => {
  await showWebsite({ couple: 'new' })
  await press('Add the date')
  await fireEvent.blur(field('Date'))
  for (const day of ['', '0027-06-12']) {
    await fireEvent.update(field('Date'), day)
    screen.getByText('Please enter your date')
    expect(isSaveOff()).toBe(true)
  }
  await fireEvent.update(field('Date'), '2027-06-12')
  await press('Save')
  await section('WEDDING_DATE').findByText('Saturday, June 12, 2027')
})

it('reads "Coming Soon" while it is hidden', async () => {
  const { sent } = await showWebsite()
  await fireEvent.click(section('WEDDING_DATE').getByRole('button', { name: 'Hide' }))
  await section('WEDDING_DATE').findByText('Coming Soon')
  expect(sent('date-coming-soon')).toHaveLength(1)
  await press('Show content.')
  await section('WEDDING_DATE').findByText(/^Saturday, June/)
})
