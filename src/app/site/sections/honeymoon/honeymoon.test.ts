import { fireEvent, screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import { sectionOf } from '@service/records/website'
import { mayLeave } from '@/shell/forms/unsavedWork'
import { holding, loadPhoto } from '@tests/support/areas/photos'
import { edit, section, showWebsite } from '@tests/support/areas/website'

const save = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)

it('saves the texts of an anniversary trip and keeps its photo', async () => {
  const { service } = await showWebsite({
    change: ({ website }) => (website.site.life_event = 'ANNIVERSARY'),
  })
  await edit('HONEYMOON')
  screen.getByRole('dialog', { name: 'Edit Anniversary Trip' })
  await fireEvent.update(field('Description'), '')
  expect(save().disabled).toBe(true)
  await fireEvent.update(field('Description'), 'a'.repeat(301))
  await fireEvent.click(save())
  await screen.findByText('Anniversary Trip changes saved')
  section('HONEYMOON').getByRole('button', { name: '…more' })
  expect(service.couple.detail.draft_description).toHaveLength(301)
  expect(sectionOf(service.couple.website, 'HONEYMOON').draft_module_data?.module_image_id).toBe(502)
})

it('marks an empty description beside a photo, because Save needs it', async () => {
  await showWebsite({ change: ({ detail }) => (detail.draft_description = null) })
  await edit('HONEYMOON')
  await fireEvent.update(field('Destination'), 'Osaka')
  const isMarked = () => field('Description').getAttribute('aria-invalid')
  expect([save().disabled, isMarked()]).toEqual([true, 'true'])
  await fireEvent.click(screen.getByRole('button', { name: 'Change Photo' }))
  expect(isMarked()).toBeNull()
  await fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
})

it('changes only what was edited, also beside a description that exceeds the limit', async () => {
  const description = ` ${'a'.repeat(5100)}\n`
  const { service } = await showWebsite({
    change: ({ detail }) =>
      Object.assign(detail, { draft_description: description, draft_destination: null }),
  })
  const stored = () => {
    const { detail, website } = service.couple
    return structuredClone({ detail, draft: sectionOf(website, 'HONEYMOON').draft_module_data })
  }
  const { detail, draft } = stored()
  await edit('HONEYMOON')
  await fireEvent.update(field('Destination'), 'Kyoto')
  await fireEvent.click(save())
  await screen.findByText('Honeymoon changes saved')
  const changed = { draft_destination: 'Kyoto', destination: 'Kyoto', description }
  expect(stored()).toEqual({ detail: { ...detail, ...changed }, draft })
})

it('sends the typed texts with the first photo, and restores them after an error', async () => {
  const upload = holding('site-images')
  const { service } = await showWebsite({ couple: 'new', answer: upload.answer })
  await edit('HONEYMOON')
  expect(field('Description').getAttribute('aria-invalid')).toBeNull()
  screen.getByText('Add a photo to save.')
  await loadPhoto()
  expect(screen.queryByText('Add a photo to save.')).toBeNull()
  expect(save().disabled).toBe(false)
  await fireEvent.update(field('Description'), 'a'.repeat(5001))
  expect(save().disabled).toBe(true)
  await fireEvent.update(field('Destination'), 'Kyoto')
  await fireEvent.update(field('Description'), 'Temples and tea')
  await fireEvent.click(save())
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  vi.stubGlobal('confirm', () => false)
  const leaving = mayLeave()
  upload.fail()
  expect(await leaving).toBe(false)
  await screen.findByText('Sorry, there was an error. Please try again.')

  await edit('HONEYMOON')
  expect([field('Destination').value, field('Description').value]).toEqual(['Kyoto', 'Temples and tea'])
  await fireEvent.click(save())
  await screen.findByText('Honeymoon changes saved')
  section('HONEYMOON').getByText('Kyoto')
  expect(service.couple.detail).toMatchObject({ destination: 'Kyoto', description: 'Temples and tea' })
  expect(sectionOf(service.couple.website, 'HONEYMOON').module_data?.module_image_id).toBe(601)
})

it('asks before a chosen photo is dropped, as before typed texts are', async () => {
  await showWebsite({ couple: 'new' })
  const ask = vi.fn(() => false)
  vi.stubGlobal('confirm', ask)
  await edit('HONEYMOON')
  await loadPhoto()
  await userEvent.keyboard('{Escape}')
  await fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  expect(ask).toHaveBeenCalledTimes(2)
  await fireEvent.click(screen.getByRole('button', { name: 'Use another photo' }))
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(ask).toHaveBeenCalledTimes(2)
})
