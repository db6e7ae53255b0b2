/*
 * Follows people through signing up, logging in and out, and losing their session, and checks that
 * they end up where they wanted to go. The helpers at the top fill in the login form and the code
 * from the mail, and work on whichever page they are given. The first test makes a browser context
 * of its own; the others use the page they get and sign in or stay guests as needed. A session is
 * ended from outside by clearing the cookies, while what the page keeps in localStorage stays.
 */
import { expect, type Page, test } from '@playwright/test'
import { collectElsewhere } from './collectElsewhere'
import { press } from './press'
import { say } from './say'
import { enterAccount, signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

const PASSWORD = 'open-sesame'

/** Goes from the login sheet to the form for old and new users. */
async function enterEmail(page: Page, email: string) {
  await press(page.getByRole('button', { name: say('Login_ContinueWithEmail_Aciton') }))
  await page.getByPlaceholder(say('Login_Email_Placeholder')).fill(email)
  await page.getByPlaceholder(say('Login_Password_Placeholder')).fill(PASSWORD)
  await press(page.getByRole('button', { name: say('Login_LoginSignUp_Action'), exact: true }))
}

/** Mistypes the code first. */
async function pasteCode(page: Page, email: string) {
  // The code is typed on the keyboard, not into a given field, so the first box must have the
  // focus or the digits go nowhere.
  await expect(page.getByRole('textbox', { name: '1 / 6' })).toBeFocused()
  await page.keyboard.type('000000')
  await page.getByText('This code is not right').first().waitFor()
  const mails: { to: string; text: string }[] = await (await page.request.get('/platform/mail')).json()
  // The code is what stands before the first full stop of the mail: a text like "123456. Welcome"
  // would give 123456. The first mail to this address is taken.
  const { text } = mails.find(({ to }) => to === email) ?? { text: '' }
  await page.evaluate(words => navigator.clipboard.writeText(words), text.split('.')[0])
  await page.keyboard.press('ControlOrMeta+V')
}

test('a visitor signs up with a pasted code, logs out and logs in, and gets what they asked for', async ({
  browser,
  baseURL,
}) => {
  // A context of its own, as pasting needs the clipboard permissions, and the visit starts at the
  // address without "app.".
  const context = await browser.newContext({
    baseURL: baseURL?.replace('app.', ''),
    permissions: ['clipboard-read', 'clipboard-write'],
  })
  const page = await context.newPage()
  await collectElsewhere(page)
  const email = 'new.here@example.com'
  const me = page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true })
  const dialog = page.getByRole('dialog')

  await page.goto('/')
  await press(page.getByText('Harbour in Blue').first())
  // It is said for a moment only.
  const isSent = page.getByText(say('Common_Verification_Code_Toast')).waitFor()
  await enterEmail(page, email)
  await isSent
  await expect(page.getByRole('heading', { name: say('Login_Verify_Page_Title') })).toBeVisible()
  // Back to the form and on again, shortly after a code was sent: the button for another code must
  // still be waiting, and the code from the mail must still do.
  await page.goBack()
  await press(page.getByRole('button', { name: say('Login_LoginSignUp_Action'), exact: true }))
  await expect(page.getByRole('button', { name: say('Login_SendCode_Action') })).toBeDisabled()
  await pasteCode(page, email)
  await expect(dialog.getByRole('button', { name: say('Creator_Create_Action') })).toBeVisible()
  // The app that was tapped before signing up is open now, so the login has not swallowed the tap.
  await expect(page).toHaveURL(/\/boat7$/)
  await page.goBack()

  await press(me)
  await press(page.getByRole('button', { name: say('Commercial_PlanB_UseInfo_Balance_Setting') }))
  await press(dialog.getByRole('button', { name: say('Login_LogOut_Action') }))
  await expect(page).toHaveURL(/\/home$/)
  // The loading cover must have gone before the next tap, or it could land on the page that is
  // being left.
  await expect(page.locator('#globalLoading')).toHaveCount(0)

  await press(me)
  await enterEmail(page, email)
  // Tapping the profile led to the login; afterwards the profile tab is the current one, without a
  // second tap.
  await expect(me).toHaveAttribute('aria-current', 'page')
  await expect(page.getByText('new.here').filter({ visible: true })).toBeVisible()
  // A Storage object turns into JSON with its entries, so this looks through the keys and values
  // of both stores.
  expect(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))).not.toContain(PASSWORD)
  await context.close()
})

test('a tap before the guest has arrived opens the app, not the login', async ({ page }) => {
  await skipOnboarding(page)
  // The promise's callback runs at once, so letGuestIn is the real resolver before the route can
  // be asked. Until it is called, the guest's login request hangs.
  let letGuestIn = () => {}
  const isLetIn = new Promise<void>(resolve => {
    letGuestIn = resolve
  })
  await page.route('**/accounts/tourist/login', async route => {
    await isLetIn
    await route.continue()
  })
  await page.goto('/')
  await press(page.getByText('Harbour in Blue').first())
  letGuestIn()
  await expect(
    page.getByRole('dialog').getByRole('button', { name: say('Creator_Create_Action') }),
  ).toBeVisible()
  // Checked only after the app's dialog is there; earlier, a login sheet still on its way would go
  // unnoticed.
  await expect(page.getByRole('button', { name: say('Login_ContinueWithEmail_Aciton') })).toHaveCount(0)
})

test('a link leads where it says, also once the session has ended', async ({ page }) => {
  const { userId } = await signIn(page)
  // The page may be loading anew just then.
  const storedUser = () => page.evaluate(() => localStorage.getItem('userInfoWeb')).catch(() => '')
  await page.goto('/')
  await expect.poll(storedUser).toContain(userId)
  // Leaves the app before the cookies go, so that no running page can notice and tidy up. The next
  // visit then finds a stored user whose session is over.
  await page.goto('about:blank')
  await page.context().clearCookies()

  await page.goto('/boat7')
  // The stored user has been replaced by a guest, and the link still shows its app.
  await expect.poll(storedUser).toContain('"tourist":true')
  await expect(page.getByRole('heading', { name: 'Harbour in Blue' })).toBeVisible()
  await expect(page).toHaveURL(/\/boat7$/)
})

test('who is signed out in the middle of something stays there, and finds it again once they are back', async ({
  page,
}) => {
  const account = await signIn(page)
  const choice = page.getByRole('button', { name: 'two sleepy tugboats' }).last()
  await page.goto('/boat7')
  await press(choice)
  // Here the page stays open, so it only learns from its next request, the tap on create, that the
  // session is over.
  await page.context().clearCookies()
  await press(page.getByRole('button', { name: say('Creator_Create_Action') }).last())
  await expect(page.getByText(say('Login_Session_Ended_Toast'))).toBeVisible()
  await expect(page).toHaveURL(/\/boat7$/)
  // The choice belongs to the account: it is not pressed for the guest, and is pressed again at
  // the end, once the same account is back.
  await expect(choice).toHaveAttribute('aria-pressed', 'false')

  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }))
  await enterAccount(page, account)
  await page.goto('/boat7')
  await expect(choice).toHaveAttribute('aria-pressed', 'true')
})
