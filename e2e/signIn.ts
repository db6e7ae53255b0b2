import { expect, type Page } from '@playwright/test'
import { type Account, createAccount, type Wishes } from './createAccount'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

const HOSTS = ['app.localhost', 'localhost', 'desktop.localhost']

/** The page belongs to somebody new from its first address on, in whichever layout. */
export async function signIn(page: Page, wishes: Wishes = {}): Promise<Account> {
  const account = await createAccount(wishes)
  await skipOnboarding(page)
  // Whoever may remix is told of the creator center, wherever the journey leads.
  await page.addLocatorHandler(page.getByText(say('Creator_Onboarding_Popup_Text2')), () =>
    press(page.getByRole('button', { name: say('Creator_Onboarding_Popup_Botton2'), exact: true }).last()),
  )
  await becomeUser(page, account)
  return account
}

/** With everything that opens by itself. */
export async function becomeUser(page: Page, { client }: Account): Promise<void> {
  const [name, value] = client.cookie.split('=')
  await page.context().addCookies(HOSTS.map(domain => ({ name, value, domain, path: '/', httpOnly: true })))
}

/** Answers the question who one is. The account's own profile opens. */
export async function enterAccount(page: Page, { email, password }: Account): Promise<void> {
  await press(page.getByRole('button', { name: say('Login_ContinueWithEmail_Aciton') }))
  await page.getByLabel(say('Login_Email_Placeholder')).fill(email)
  await page.getByLabel(say('Login_Password_Placeholder')).fill(password)
  await page.keyboard.press('Enter')
  await expectProfile(page)
}

export async function openProfile(page: Page): Promise<void> {
  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }))
  await expectProfile(page)
}

const expectProfile = (page: Page) =>
  expect(page.getByRole('tab', { name: say('Profile_Creations_Button') })).toBeVisible()
