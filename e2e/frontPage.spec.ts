/*
 * Checks the front page in a desktop window, where the app runs in a frame that looks like a
 * phone. The first test makes a picture as a visitor, then creates an account with a code shown
 * outside the frame, and expects the picture among the drafts. Locators that start from phone look
 * inside the frame, those from page look around it. The second test follows the links of the page.
 */
import { expect, test } from '@playwright/test'
import { collectElsewhere } from './collectElsewhere'
import { press } from './press'
import { say } from './say'

test.use({ viewport: { width: 1280, height: 720 }, isMobile: false, hasTouch: false })

test('beside the phone somebody makes a picture and an account, and the picture stays', async ({ page }) => {
  await collectElsewhere(page)
  await page.goto('/platform')
  const phone = page.frameLocator('iframe')
  const button = (key: Parameters<typeof say>[0]) =>
    phone.getByRole('button', { name: say(key), exact: true })
  // On a slow machine the home page doesn't wait for it.
  const onboarding = phone
    .getByRole('dialog', { name: say('Onboarding_Title') })
    .getByRole('button', { name: say('Common_Close_Action') })
  // The handler runs whenever the dialog stands in the way of an action, at whatever step that
  // happens.
  await page.addLocatorHandler(onboarding, () => onboarding.click())
  await press(phone.getByText('Harbour in Blue').first())
  await press(phone.getByRole('button', { name: say('Creator_Create_Action') }).last())
  await expect(button('Business_Download_Action')).toBeVisible()

  // The code that is asked for stands beside the phone.
  await press(button('Common_Back_Action').last())
  // The first step back leaves the result and the second leaves the app, which uncovers the tab
  // bar.
  await press(button('Common_Back_Action').last())
  await press(button('Tab_Profile_Action'))
  await press(button('Login_ContinueWithEmail_Aciton'))
  await phone.getByLabel(say('Login_Email_Placeholder')).fill('ada@ada.example')
  await phone.getByLabel(say('Login_Password_Placeholder')).fill('a long walk')
  await page.keyboard.press('Enter')
  // Finds the line that names the address, goes up to its parent and takes the emphasized text
  // there, so a code for another address is not picked up.
  const code = page.getByText('for ada@ada.example').locator('..').locator('strong')
  // Waits for all six digits, since the reading below takes whatever text is there at that moment.
  await expect(code).toHaveText(/^\d{6}$/)
  // The press puts the focus into the first of six boxes, and the keyboard then types the whole
  // code from there.
  await press(phone.getByRole('textbox', { name: '1 / 6' }))
  await page.keyboard.type(await code.innerText())
  const drafts = phone.getByRole('tabpanel', { name: say('Profile_Creations_Button') })
  await expect(drafts.getByRole('button', { name: say('Common_Picture_Label') })).toHaveCount(1)
})

test('every way behind the front page leads somewhere', async ({ page }) => {
  await page.goto('/platform')
  const answers = await page.evaluate(() => {
    const links = [...document.querySelectorAll<HTMLAnchorElement>('li a')]
    return Promise.all(links.map(async ({ href }) => (await fetch(href)).ok))
  })
  // Every answer must be true. A page without links fails as well, because an empty set doesn't
  // equal the set that holds true.
  expect(new Set(answers)).toEqual(new Set([true]))
})
