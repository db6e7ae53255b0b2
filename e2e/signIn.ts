import { expect, type Page } from '@playwright/test'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }

/** A guest taps the profile tab, which asks for an account, and signs in to one. */
export async function signIn(page: Page, email: string) {
  await skipOnboarding(page)
  // Whoever may remix is told of the creator center, wherever the journey leads.
  await page.addLocatorHandler(page.getByText(say('Creator_Onboarding_Popup_Text2')), () =>
    page
      .getByRole('button', { name: say('Creator_Onboarding_Popup_Botton2'), exact: true })
      .last()
      .tap(),
  )
  await page.goto('/')
  await expect(page.getByRole('button', { name: someCredits })).toBeVisible(SLOW)
  await page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }).tap()
  await enterAccount(page, email)
}

/** Answers the question who one is. The account's own profile opens. */
export async function enterAccount(page: Page, email: string) {
  await page.getByRole('button', { name: say('Login_ContinueWithEmail_Aciton') }).tap()
  await page.getByLabel(say('Login_Email_Placeholder')).fill(email)
  await page.getByLabel(say('Login_Password_Placeholder')).fill('open-sesame')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('tab', { name: say('Profile_Creations_Button') })).toBeVisible(SLOW)
}
