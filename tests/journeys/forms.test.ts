import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { journey, signIn } from '@tests/browser/journey'
import { holdRequests } from '@tests/browser/serviceControl'

journey(
  'typed names are not lost without a question, and saved ones appear in the bar',
  async ({ phone }) => {
    const reply = (name: string) => phone.getByRole('alertdialog').getByRole('button', { name }).click()
    await signIn(phone)
    await phone.goto('/registry-app.html#/edit/regtype')
    await phone.getByRole('button', { name: 'Account Settings' }).click()
    await phone.getByRole('link', { name: 'Your Names' }).click()
    const name = phone.getByLabel('First name').first()
    await name.fill('Annabel')
    await name.blur()

    async function openClassicScreen() {
      await phone.getByRole('button', { name: 'The Registry' }).click()
      await phone.getByRole('link', { name: 'Registry Items' }).click()
    }
    const waysOut = [
      () => phone.getByRole('link', { name: 'Dash', exact: true }).click(),
      () => phone.evaluate(() => history.back()),
      openClassicScreen,
    ]
    for (const leave of waysOut) {
      await leave()
      await reply('No')
      await phone.waitForURL(/yournames$/)
      expect(await name.inputValue()).toBe('Annabel')
    }

    await name.press('Enter')
    await phone.getByText('Annabel & Ben').waitFor()

    await name.fill('Bella')
    await openClassicScreen()
    await reply('Yes')
    await phone.waitForURL(/classic-pages\.html/)
  },
)

/** Answers the page's questions with "no" until told otherwise. */
function hearQuestions(page: Page) {
  const questions = { asked: 0, agrees: false }
  page.on('dialog', async (dialog) => {
    await (questions.agrees ? dialog.accept() : dialog.dismiss())
    questions.asked++
  })
  return questions
}

journey(
  'the late save of a classic form does not reset the unsaved mark of the next form',
  async ({ phone }) => {
    const questions = hearQuestions(phone)
    const open = (hash: string) => phone.evaluate((target) => void (location.hash = target), hash)
    const answer = await holdRequests(phone, '**/users/registry/greeting')
    await signIn(phone)
    await phone.goto('/classic-pages.html#edit/greeting')
    const greeting = phone.getByRole('textbox', { name: 'Greeting' })
    await greeting.fill('First')
    await phone.getByRole('button', { name: 'Save' }).click()

    questions.agrees = true
    await open('edit/partners')
    await greeting.waitFor({ state: 'detached' })
    await open('edit/greeting')
    await greeting.fill('Second')
    const [saved] = await Promise.all([phone.waitForResponse('**/users/registry/greeting'), answer()])
    await saved.finished()

    questions.agrees = false
    await open('edit/partners')
    await expect.poll(() => questions.asked).toBe(2)
    await phone.waitForURL(/greeting$/)
    expect(await greeting.inputValue()).toBe('Second')
  },
)
