/*
 * Remixes an app, tries it, publishes it as private and then switches who may see it. Choosing
 * private brings up a plan offer, which a handler buys from whenever it appears, so the main path
 * doesn't mention it. A visitor in a second context, who isn't signed in, reloads after each
 * change and shows what others get.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

const SOURCE = 'rain6'
/**
 * The tags belong to the name: later checks look for them as literal text, so a page that took
 * them for markup would fail.
 */
const NAME = 'Paper Moon <b>Balcony</b>'

test('who buys a plan for it publishes a remix that nobody else can see, until they show it', async ({
  page,
  browser,
  baseURL,
}) => {
  // Screens lie on top of each other and may repeat a name; the last match is the one opened
  // latest.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last()
  // A trial doesn't bring private apps, a plan does. Only who has run a few apps is offered to remix them.
  await signIn(page, { like: 'trial', runs: 3 })
  const guide = page.getByRole('heading', { name: say('Remix_Dialog_Title') })
  // The guide may come up at any step. The handler closes it whenever it would stand in the way of
  // an action or check.
  await page.addLocatorHandler(guide, () => page.keyboard.press('Escape'))
  await page.goto(`/${SOURCE}`)
  await press(button(say('Remix_Entry')))
  await press(button(say('Remix_Begin')))
  await press(button(say('Remix_Describe_Title')))
  const prompt = page.getByRole('textbox', { name: say('Remix_Describe_Title') })
  await prompt.press('End')
  // Types key by key at the end of the text, as a person would, instead of replacing it as fill
  // does.
  await prompt.pressSequentially(', under a paper moon')
  await press(button(say('Remix_Anim3_Button_Finish')))
  // Two quick taps at one place would count as one.
  await expect(page.getByText(say('Build_BuildPage_AutoSaved'), { exact: true })).toBeVisible()
  await press(button(say('Remix_Try_App')))
  const trial = page.getByRole('dialog', { name: say('Remix_Try_App'), exact: true })
  await press(trial.getByText('the minute after it stops'))
  await press(trial.getByRole('button', { name: say('Remix_Generate') }))
  await press(button(say('Business_Publish_Action')))

  const sheet = page.getByRole('dialog', { name: say('Remix_Publish_Title'), exact: true })
  const publish = sheet.getByRole('button', { name: say('Business_Publish_Action') })
  const visibility = (name: string) => sheet.getByRole('button', { name, exact: true })
  await press(sheet.getByRole('heading', { name: say('Remix_Publish_App_Name') }))
  // force skips the checks for whether the button is ready, as this press is meant to fail:
  // without a name it must bring up the toast.
  await press(publish, { force: true })
  await expect(sheet.getByText(say('UserSettingModal_NoEmpty_Toast'))).toBeVisible()
  await sheet.getByRole('textbox').fill(NAME)

  // Serves both the publish sheet and the published app, which ask with the same dialog.
  const choose = (permission: string) =>
    press(
      page
        .getByRole('dialog', { name: say('Remix_Publish_Permissions'), exact: true })
        .getByRole('button', { name: permission }),
    )
  // Has to be registered before private is chosen below. After the purchase the test goes on with
  // that choice, and the sheet must show it.
  await page.addLocatorHandler(page.getByText(say('Commercial_Private_Mode_Title1')), async () => {
    await press(button(say('Commercial_Pricing_Button_Subscribe')))
    await press(page.getByRole('dialog', { name: 'Store' }).getByRole('button', { name: 'Pay', exact: true }))
  })
  await press(visibility(say('Remix_Publish_Permissions1')))
  await choose(say('Remix_Publish_Permissions2'))
  await expect(visibility(say('Remix_Publish_Permissions2'))).toBeVisible()
  await press(publish)
  await expect(page.getByText(say('Remix_Publish_Success_Desc2'))).toBeVisible()

  await page.goto('/')
  await press(button(say('Tab_Profile_Action')))
  await press(page.getByRole('tab', { name: say('Profile_Creators_Text') }))
  // Shows the private apps on the profile, among which the new one has to be.
  await press(button(say('Remix_Publish_Permissions2')))
  await press(page.getByRole('tabpanel').getByText(NAME).first())
  await expect(page.getByRole('heading', { name: NAME, level: 1 })).toBeVisible()

  const visitor = await (await browser.newContext({ baseURL })).newPage()
  await visitor.goto(page.url())
  await expect(visitor.getByText(say('App_Unvaliable'))).toBeVisible()
  // The first change goes through Share and the next one through More, so both ways to the setting
  // are covered.
  await press(button(say('Business_Share_Action')))
  await press(button(say('AppDetail_Permissions')))
  await choose(say('Remix_Publish_Permissions1'))
  await expect(page.getByText(say('AppDetail_Permissions_Toast2'))).toBeVisible()
  await visitor.reload()
  await expect(visitor.getByRole('heading', { name: NAME, level: 1 })).toBeVisible()

  await press(button(say('Business_More_Action')))
  await press(button(say('AppDetail_Permissions')))
  await choose(say('Remix_Publish_Permissions2'))
  await expect(page.getByText(say('AppDetail_Permissions_Toast1'))).toBeVisible()
  // Private again: the same address that just worked must now refuse the visitor.
  await visitor.reload()
  await expect(visitor.getByText(say('App_Unvaliable'))).toBeVisible()
})
