import { expect, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const SOURCE = 'rain6'
const NAME = 'Paper Moon <b>Balcony</b>'
/** Whose journey this is. A trial doesn't bring private apps, a plan does. */
const ACCOUNT = { email: 'trial@example.com', userId: '1810000000000000105' }

test('who buys a plan for it publishes a remix that nobody else can see, until they show it', async ({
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

  // A second attempt of this journey has seen the guide, and has the plan already.
  const guide = page.getByRole('heading', { name: say('Remix_Dialog_Title') })
  await page.addLocatorHandler(guide, () => page.keyboard.press('Escape'))
  await page.goto(`/${SOURCE}`)
  await button(say('Remix_Entry')).tap(SLOW)
  await button(say('Remix_Begin')).tap(SLOW)
  await button(say('Remix_Describe_Title')).tap()
  const prompt = page.getByRole('textbox', { name: say('Remix_Describe_Title') })
  await prompt.press('End')
  await prompt.pressSequentially(', under a paper moon')
  await button(say('Remix_Anim3_Button_Finish')).tap()
  // Two quick taps at one place would count as one.
  await expect(page.getByText(say('Build_BuildPage_AutoSaved'), { exact: true })).toBeVisible()
  await button(say('Remix_Try_App')).tap()
  const trial = page.getByRole('dialog', { name: say('Remix_Try_App'), exact: true })
  await trial.getByText('the minute after it stops').tap()
  await trial.getByRole('button', { name: say('Remix_Generate') }).tap()
  await button(say('Business_Publish_Action')).tap(SLOW)

  const sheet = page.getByRole('dialog', { name: say('Remix_Publish_Title'), exact: true })
  const publish = sheet.getByRole('button', { name: say('Business_Publish_Action') })
  const visibility = (name: string) => sheet.getByRole('button', { name, exact: true })
  await sheet.getByRole('heading', { name: say('Remix_Publish_App_Name') }).tap()
  await publish.tap({ force: true })
  await expect(sheet.getByText(say('UserSettingModal_NoEmpty_Toast'))).toBeVisible()
  await sheet.getByRole('textbox').fill(NAME)

  const choose = (permission: string) =>
    page
      .getByRole('dialog', { name: say('Remix_Publish_Permissions'), exact: true })
      .getByRole('button', { name: permission })
      .tap()
  await page.addLocatorHandler(page.getByText(say('Commercial_Private_Mode_Title1')), async () => {
    await button(say('Commercial_Pricing_Button_Subscribe')).tap()
    await page.getByRole('dialog', { name: 'Store' }).getByRole('button', { name: 'Pay', exact: true }).tap()
  })
  await visibility(say('Remix_Publish_Permissions1')).tap()
  await choose(say('Remix_Publish_Permissions2'))
  await expect(visibility(say('Remix_Publish_Permissions2'))).toBeVisible(SLOW)
  await publish.tap()
  await expect(page.getByText(say('Remix_Publish_Success_Desc2'))).toBeVisible(SLOW)

  await page.goto('/')
  await button(say('Tab_Profile_Action')).tap(SLOW)
  await page.getByRole('tab', { name: say('Profile_Creators_Text') }).tap()
  await button(say('Remix_Publish_Permissions2')).tap()
  await page.getByRole('tabpanel').getByText(NAME).first().tap(SLOW)
  await expect(page.getByRole('heading', { name: NAME, level: 1 })).toBeVisible(SLOW)

  const visitor = await (await browser.newContext({ baseURL })).newPage()
  await visitor.goto(page.url())
  await expect(visitor.getByText(say('App_Unvaliable'))).toBeVisible(SLOW)
  await button(say('Business_Share_Action')).tap()
  await button(say('AppDetail_Permissions')).tap()
  await choose(say('Remix_Publish_Permissions1'))
  await expect(page.getByText(say('AppDetail_Permissions_Toast2'))).toBeVisible()
  await visitor.reload()
  await expect(visitor.getByRole('heading', { name: NAME, level: 1 })).toBeVisible(SLOW)

  await button(say('Business_More_Action')).tap()
  await button(say('AppDetail_Permissions')).tap()
  await choose(say('Remix_Publish_Permissions2'))
  await expect(page.getByText(say('AppDetail_Permissions_Toast1'))).toBeVisible()
  await visitor.reload()
  await expect(visitor.getByText(say('App_Unvaliable'))).toBeVisible(SLOW)
})
