import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'

journey(
  'keeps what both partners change at the same time, in old and new screens',
  async ({ phone, desktop }) => {
    for (const page of [phone, desktop]) await signIn(page)
    await phone.goto('/registry-app.html#/site/wedding-date')
    await phone.locator('#module_wedding_date').getByRole('button', { name: 'Edit' }).tap()
    const nameCeremony = async (name: string) => {
      await desktop.goto('/OurRegistry?screenhash=edit/dateloc')
      await desktop.getByLabel('Name', { exact: true }).first().fill(name)
    }
    const save = async () => {
      await desktop.getByRole('button', { name: 'Save' }).click()
      await desktop.getByText('Changes saved').waitFor()
    }
    await nameCeremony('City Hall')
    await save()
    // The second visit finds what the first one has stored in the browser.
    await nameCeremony('Town Hall')

    await phone.getByLabel('Date', { exact: true }).fill('2031-05-04')
    await phone.getByRole('button', { name: 'Save' }).tap()
    await phone.getByText('Wedding Date changes saved').waitFor()
    await save()

    await desktop.reload()
    expect(await desktop.getByLabel('Wedding date').inputValue()).toBe('2031-05-04')
    await phone.reload()
    await phone.getByText('Town Hall').first().waitFor()
  },
)
