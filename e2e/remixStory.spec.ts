import { expect, type Page, test } from '@playwright/test'
import type { TextKey } from '#/foundation/i18n/i18n'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
/** An app that draws whoever is on its picture, saying what somebody writes. */
const SOURCE = '/paws5'
const NAME = 'Captain Speaking'
const PHOTO = 'platform/clips/captain.jpg'

/** A button of a screen, by the texts of both: others lie below. */
const button = (page: Page, screen: TextKey, text: TextKey) =>
  page
    .getByRole('dialog', { name: say(screen), exact: true })
    .getByRole('button', { name: new RegExp(`^${say(text)}`) })

/** A copy of the app is open, and nobody needs to be shown around. */
async function openEditor(page: Page) {
  await page.goto(SOURCE)
  await page.getByRole('button', { name: say('Remix_Entry'), exact: true }).tap(SLOW)
  await page.getByRole('button', { name: say('Remix_Begin') }).tap(SLOW)
  await expect(page.getByRole('heading', { name: say('Remix_Dialog_Title') })).toBeVisible(SLOW)
  await page
    .getByRole('button', { name: say('Remix_NotNow') })
    .last()
    .tap()
}

async function changePicture(page: Page) {
  await button(page, 'Remix_Entry', 'Remix_Change_Reference_Image').tap()
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Remix_Change_Reference_Image', 'Remix_Upload_Button1').tap()
  await (await chooser).setFiles(PHOTO)
}

async function changePrompt(page: Page, words: string) {
  await button(page, 'Remix_Entry', 'Remix_Describe_Title').tap()
  await page.getByRole('textbox', { name: say('Remix_Describe_Title') }).press('End')
  await page.keyboard.type(words)
  await button(page, 'Remix_Describe_Title', 'Remix_Anim3_Button_Finish').tap()
}

/** Somebody else finds the new app and gets a result of their own. */
async function runAsStranger(page: Page) {
  await signIn(page, 'pro@example.com')
  await page.goto(`/search?keyword=${encodeURIComponent(NAME)}`)
  await page.getByRole('article').filter({ hasText: NAME }).getByRole('link').first().tap(SLOW)
  await page.getByRole('textbox').last().fill('Land ahead!')
  await page
    .getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) })
    .last()
    .tap()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible(SLOW)
}

test('an app becomes somebody’s own in a few taps, and others run it', async ({ page, browser, baseURL }) => {
  test.slow()
  await signIn(page, 'plus@example.com')
  await openEditor(page)
  await changePicture(page)
  await changePrompt(page, ', autumn leaves')
  await button(page, 'Remix_Entry', 'Remix_Try_App').tap()
  await button(page, 'Remix_Try_App', 'Remix_Generate').tap()
  await page
    .getByRole('button', { name: say('Build_BuildPage_Publish_Action') })
    .last()
    .tap(SLOW)
  await page.getByRole('textbox', { name: say('Remix_Publish_App_Name') }).fill(NAME)
  await button(page, 'Remix_Publish_Title', 'Business_Publish_Action').tap()
  await expect(page.getByText(say('Remix_Publish_Success_Title'))).toBeVisible(SLOW)

  const other = await (await browser.newContext({ baseURL })).newPage()
  await runAsStranger(other)
})
