import { expect, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const SOURCE = 'rain6'
const NAME = 'Paper Moon <b>Balcony</b>'
/** Whose journey this is. A trial doesn't bring private apps. */
const ACCOUNT = { email: 'trial@example.com', userId: '1810000000000000105' }

test('a remix is published once it has a name, private only with a plan, and stands on the profile', async ({
  page,
  browser,
  baseURL,
}) => {
  test.slow()
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last()
  await signIn(page, ACCOUNT.email)
  // Only who has run a few apps is offered to remix them.
  await page.evaluate(async user_id => {
    const run = { theme: 'behaviour', action: 'generate_success', user_id, properties: {} }
    const runs = [1, 2, 3].map(count => ({ ...run, distinct_id: `remix-${count}` }))
    await fetch('/warehouse/events', { method: 'POST', body: JSON.stringify(runs) })
  }, ACCOUNT.userId)

  await page.goto(`/${SOURCE}`)
  await button(say('Remix_Entry')).tap(SLOW)
  await button(say('Remix_Begin')).tap(SLOW)
  await button(say('Remix_NotNow')).tap(SLOW)
  await button(say('Remix_Describe_Title')).tap()
  const prompt = page.getByRole('textbox', { name: say('Remix_Describe_Title') })
  await prompt.press('End')
  await prompt.pressSequentially(', under a paper moon')
  await button(say('Remix_Anim3_Button_Finish')).tap()
  await expect(prompt).toBeHidden()
  await button(say('Remix_Try_App')).tap()
  const trial = page.getByRole('dialog', { name: say('Remix_Try_App'), exact: true })
  await trial.getByText('the minute after it stops').tap()
  await trial.getByRole('button', { name: say('Remix_Generate') }).tap()
  await button(say('Business_Publish_Action')).tap(SLOW)

  const sheet = page.getByRole('dialog', { name: say('Remix_Publish_Title'), exact: true })
  const publish = sheet.getByRole('button', { name: say('Business_Publish_Action') })
  const visibility = sheet.getByRole('button', { name: say('Remix_Publish_Permissions1') })
  await sheet.getByRole('heading', { name: say('Remix_Publish_App_Name') }).tap()
  await publish.tap({ force: true })
  await expect(sheet.getByText(say('UserSettingModal_NoEmpty_Toast'))).toBeVisible()
  await sheet.getByRole('textbox').fill(NAME)

  await visibility.tap()
  await button(say('Remix_Publish_Permissions2')).tap()
  await expect(page.getByText(say('Commercial_Private_Mode_Title1'))).toBeVisible()
  await page.goBack()
  await expect(visibility).toBeVisible()
  await publish.tap()
  await expect(page.getByText(say('Remix_Publish_Success_Title'))).toBeVisible(SLOW)

  await page.goto('/')
  await button(say('Tab_Profile_Action')).tap(SLOW)
  await page.getByRole('tab', { name: say('Profile_Creators_Button') }).tap()
  await page.getByRole('tabpanel').getByText(NAME).tap(SLOW)
  await expect(page.getByRole('heading', { name: NAME })).toBeVisible(SLOW)

  const visitor = await (await browser.newContext({ baseURL })).newPage()
  await visitor.goto(page.url())
  await expect(visitor.getByRole('heading', { name: NAME })).toBeVisible(SLOW)
})
