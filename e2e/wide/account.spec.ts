/*
 * Meets the account as it appears in the banner of a wide page: logging in, the card behind the
 * person's link, and the invitation by a friend. What opens must lie over the page and leave it as
 * it was, so the address or the content beneath is checked after closing. createAccount supplies
 * an account that the page is not signed in to; signIn is used where the page should start signed
 * in.
 */
import { expect, test } from '@playwright/test'
import { createAccount } from '../createAccount'
import { say } from '../say'
import { signIn } from '../signIn'

test('a visitor logs in over the page, and is still there', async ({ page }) => {
  const { email, password } = await createAccount()
  await page.goto('/search?keyword=boat')
  await page
    .getByRole('banner')
    .getByRole('button', { name: say('Login_Login_Action') })
    .click()
  const dialog = page.getByRole('dialog')
  // The address lacks an ending on purpose. The complaint must wait until Enter is pressed, and
  // not come while the next field is filled.
  await dialog.getByLabel(say('Login_Email_Placeholder')).fill('robin@example')
  await dialog.getByLabel(say('Login_Password_Placeholder')).fill(password)
  await expect(dialog.getByText(say('Login_Email_Error'))).toBeHidden()
  await page.keyboard.press('Enter')
  await expect(dialog.getByText(say('Login_Email_Error'))).toBeVisible()
  // Filling puts the focus into this field, so Enter sends the form from here. The password is
  // still there from the first attempt.
  await dialog.getByLabel(say('Login_Email_Placeholder')).fill(email)
  await page.keyboard.press('Enter')
  await expect(dialog).toBeHidden()
  await expect(page).toHaveURL(/\/search\?keyword=boat$/)
  await expect(page.getByRole('banner').locator('a[href*="/user/"]')).toBeVisible()
})

test('the card of the account opens under the pointer and by key, and closes before the page', async ({
  page,
}) => {
  const { userId } = await signIn(page)
  await page.goto('/boat7')
  const person = page.getByRole('banner').locator('a[href*="/user/"]')
  const language = page.getByRole('button', { name: say('Language_LanguageSetting') })
  await person.hover()
  await expect(language).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(language).toBeHidden()
  await expect(page).toHaveURL(/\/boat7$/)

  // The pointer leaves the link first. Otherwise hovering might open the card, and the test would
  // not show that Enter does.
  await page.mouse.move(400, 500)
  await person.focus()
  await page.keyboard.press('Enter')
  await language.focus()
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Deutsch' }).click()
  await expect(page).toHaveURL(/\/de\/boat7$/)
  // A click follows the link, while Enter opened the card. The language chosen before must be part
  // of the address that it leads to.
  await person.click()
  await expect(page).toHaveURL(new RegExp(`/de/user/${userId}/post$`))
})

test('whoever comes by a friend’s link is asked to sign up, over what the friend has shared', async ({
  page,
}) => {
  const { client } = await createAccount()
  const { data: friend } = await client.ask<{ invitationCode: string }>('GET /api/user/v2/accounts')
  // The friend's code is wrapped in JSON and exchanged for a token, and the link carries just that
  // token.
  const { data: token } = await client.ask<string>('POST /api/resources/v1/short/mapping', {
    type: 'SHARE_TOKEN',
    originCode: JSON.stringify({ invite_code: friend.invitationCode }),
  })
  await page.goto(`/boat7?source=share&share_token=${token}`)
  const email = page.getByRole('dialog').getByLabel(say('Login_Email_Placeholder'))
  await expect(email).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(email).toBeHidden()
  await expect(page.getByRole('heading', { name: 'Harbour in Blue' }).first()).toBeVisible()
})
