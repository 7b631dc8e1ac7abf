import type { Page } from 'playwright-core'
import { describe, expect } from 'vitest'
import { journey } from '@tests/browser/journey'
import { signupAnswers } from '@tests/support/signupAnswers'

const next = (page: Page) => page.getByRole('button', { name: 'Next' }).click()

/** Enter moves to the next name, and continues after the last one. */
async function tellNames(page: Page, names: string[]) {
  await page.getByLabel('Your First Name').focus()
  for (const name of names) {
    await page.keyboard.type(name)
    await page.keyboard.press('Enter')
  }
}

async function payIn(page: Page, country: string) {
  await page.getByLabel('In which country').selectOption({ label: country })
  await page.getByLabel('Your First Name').fill('Mia')
  await page.getByLabel('Your Last Name').fill('Berg')
  await next(page)
}

/** On small screens, the fields scroll below the terms and the button, including the focused one. */
async function expectTermsOnTop(page: Page) {
  const size = page.viewportSize()!
  await page.setViewportSize({ ...size, height: 480 })
  const isOnTop = () =>
    page.getByText('By clicking').evaluate((terms) => {
      const field = document.querySelector('#password')!
      const { right, top } = terms.getBoundingClientRect()
      scrollBy({ top: field.getBoundingClientRect().top - top + 10, behavior: 'instant' })
      const stack = document.elementsFromPoint(right - 20, top + 10)
      return stack.includes(field) && terms.contains(stack[0]!)
    })
  await expect.poll(isOnTop).toBe(true)
  await page.setViewportSize(size)
}

/** Enter submits the form while the number is still being typed. */
async function createAccount(page: Page, email: string) {
  await page.getByLabel('E-mail Address', { exact: true }).fill(email)
  await page.getByLabel('Confirm E-mail Address').fill(email)
  await page.getByRole('textbox', { name: 'Password' }).fill('Honeymoon!1')
  await expectTermsOnTop(page)
  const gap = async () => {
    const terms = await page.getByText('By clicking').boundingBox()
    const button = await page.getByRole('button', { name: "Let's Go" }).boundingBox()
    return Math.abs(button!.y - terms!.y - terms!.height)
  }
  await expect.poll(gap).toBeLessThan(20)
  await page.getByLabel('Phone Number').fill('+1 831 555 0142')
  await page.keyboard.press('Enter')
}

describe('signing up', () => {
  journey('leads a new couple from the start page to its dashboard', async ({ phone }) => {
    // The first search loads the towns, which can take longer than the field waits.
    await phone.request.get('/local-service/places?text=Lis')
    await phone.goto('/index.html')
    await phone.getByText('Sign Up', { exact: true }).click()
    await phone.getByText("We're Getting Married").click()
    await phone.getByText('Honeymoon', { exact: true }).click()
    await next(phone)
    await tellNames(phone, ['Mia', 'Berg', 'Leo', 'Lind'])
    // Many browsers begin with the day, not with the month.
    await phone.getByLabel('Wedding Date').pressSequentially('060627')
    await phone.getByLabel('Wedding Location').fill('Lis')
    expect(await phone.getByLabel('Wedding Date').inputValue()).toBe('2027-06-06')
    await phone.getByRole('option', { name: 'Lisbon, Portugal' }).click()
    const town = () => phone.getByLabel('Wedding Location').inputValue()
    await expect.poll(town).toBe('Lisbon')

    await phone.reload()
    await expect.poll(town).toBe('Lisbon')
    await next(phone)
    // The field's error message must not move the check box before the tap hits it.
    await phone.getByLabel('Honeymoon Destination').fill('Nowhere')
    await phone.getByLabel('Destination Not Sure Yet').check()
    await phone.getByLabel('Departure Date Not Sure Yet').check()
    await next(phone)
    await payIn(phone, 'United States')
    await createAccount(phone, 'mia@example.com')
    await phone.waitForURL(/registry-app\.html#\/dashboard/)
    await phone.getByText('Mia & Leo').first().waitFor()

    await phone.goBack()
    await phone.waitForURL(/registry-app\.html#\/dashboard/)
  })

  journey('asks an anniversary couple in pounds how it wants to be paid', async ({ phone }) => {
    await phone.goto('/signup-wizard.html')
    await phone.getByText('Our Anniversary').click()
    await phone.getByText('Home', { exact: true }).click()
    await next(phone)
    await tellNames(phone, ['Zoë', "O'Neil", 'Max', 'Smith-Jones'])
    await phone.getByLabel('Anniversary Milestone').fill('10')
    await phone.getByLabel('When Are You Celebrating?').fill('2028-02-29')
    const original = phone.getByLabel('When Is Your Original Wedding Date?')
    await original.focus()
    expect(await original.inputValue()).toBe('2018-02-28')
    await next(phone)
    await payIn(phone, 'United Kingdom')
    await createAccount(phone, 'zoe@example.com')
    await phone.waitForURL(/payment-setup\.html/)
    await phone.getByText('2.9% + £0.30').waitFor()
    await phone.reload()
    await phone.getByRole('button', { name: 'Choose PayPal' }).click()
    await phone.waitForURL(/registry-app\.html#\/edit\/payments\/paypalcp/)
  })

  journey(
    'leads to the bank account on the web site, also after a night',
    async ({ phone, expectedErrors }) => {
      expectedErrors.push('419')
      const answers = { ...signupAnswers, location: 'Basel', country: 'CH', currency: 'CHF' }
      await phone.goto('/signup')
      await phone.evaluate((given) => localStorage.setItem('SignupData', JSON.stringify(given)), answers)
      await phone.goto('/signup/email')
      await phone.getByLabel('Phone Number').waitFor()
      // The visitor's session has expired, and with it the CSRF token of the page.
      await phone.context().clearCookies()
      await createAccount(phone, 'mia@example.com')
      await phone.waitForURL(/our-registry\/dashboard/)
      await phone.goto('/payment-setup')
      await phone.getByRole('button', { name: 'Choose Bank Account' }).click()
      await phone.waitForURL(/our-registry\/edit\/payments\/stripe/)
      await phone.getByRole('heading', { name: 'Bank Account Settings' }).waitFor()
    },
  )
})
