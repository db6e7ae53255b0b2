/*
 * A visitor without a login writes to a character, signs in through the dialog that this opens,
 * and finds the message sent. The account is made beforehand but the page is not signed in,
 * because the login in the middle is what matters here.
 */
import { expect, test } from '@playwright/test'
import { createAccount } from '../createAccount'
import { say } from '../say'

test('what a visitor says to a character is said once, after the login, and Back leads to the others', async ({
  page,
}) => {
  const { email, password } = await createAccount()
  await page.goto('/characters')
  const bartek = page.getByRole('link', { name: 'Bartek' })
  await bartek.click()
  await expect(page).toHaveURL(/\/characters\/bartek$/)
  await expect(page.getByText('You are not a moth')).toBeVisible()
  const field = page.getByRole('textbox', { name: say('Chatbot_Say_Something') })
  await field.fill('Which way?')
  await page.keyboard.press('Enter')

  const dialog = page.getByRole('dialog')
  await dialog.getByLabel(say('Login_Email_Placeholder')).fill(email)
  await dialog.getByLabel(say('Login_Password_Placeholder')).fill(password)
  await page.keyboard.press('Enter')
  const talk = page.getByRole('log')
  await expect(talk.getByText('Which way?')).toHaveCount(1)
  await expect(page.getByRole('button', { name: say('Chatbot_Message_Goon') })).toBeVisible()
  await field.fill('Half a sent')
  await page.reload()
  // A count of one rules out both a lost message and a second sending after the reload.
  await expect(talk.getByText('Which way?')).toHaveCount(1)
  await expect(field).toHaveValue('Half a sent')
  // A reload adds nothing to the history, so one step back leads to the list.
  await page.goBack()
  await expect(bartek).toBeVisible()
})
