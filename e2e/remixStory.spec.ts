/*
 * Takes an app from somebody's first tap on remix to a published app of their own. The helpers
 * each cover one stage (picture, prompt, trial, publishing) and must run in that order, since each
 * starts on the screen where the one before ends. The first test goes through them undisturbed and
 * lets a second account run the outcome. The second uses cutLine to lose one request or answer at
 * nearly every stage, and expects the journey to go on from there.
 */
import { expect, type Page, test } from '@playwright/test'
import type { TextKey } from '#/foundation/i18n/i18n'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipRemixGuide } from './skipRemixGuide'
import { takeAim } from './takeAim'

/** An app that draws whoever is on its picture, saying what somebody writes. */
const SOURCE = '/paws5'
/**
 * Given when publishing and searched for by the stranger, so both have to use the same one.
 */
const NAME = 'Captain Speaking'
/** Long enough for a result to be missed. */
const AWAY_MS = 3000

/** The next request of this page to an address is lost, or only its answer. */
const cutLine = (page: Page, path: string, hasArrived = false) =>
  page.route(
    `**${path}`,
    async route => {
      // Test tools know no subdomains of localhost.
      if (hasArrived) await route.fetch({ url: route.request().url().replace('app.localhost', 'localhost') })
      // The page sees a failure either way. If the request was fetched before, the server has
      // already acted on it, and only the answer is lost.
      await route.abort()
    },
    { times: 1 },
  )

/** Others lie below. */
const screenOf = (page: Page, name: TextKey) => page.getByRole('dialog', { name: say(name), exact: true })
/**
 * Only the start of the name has to match, so a button may say more after its text. The screen is
 * named because a dialog below can have a button with the same text.
 */
const button = (page: Page, screen: TextKey, text: TextKey) =>
  screenOf(page, screen).getByRole('button', { name: new RegExp(`^${say(text)}`) })

async function changePicture(page: Page, photo: string) {
  await press(button(page, 'Remix_Entry', 'Remix_Change_Reference_Image'))
  // The listener has to exist before the tap that opens the chooser.
  const chooser = page.waitForEvent('filechooser')
  await takeAim(page)
  await press(button(page, 'Remix_Change_Reference_Image', 'Remix_Upload_Button1'))
  // The path is relative to the directory the tests are started from.
  await (await chooser).setFiles(`platform/clips/${photo}.jpg`)
}

async function changePrompt(page: Page, words: string) {
  await press(button(page, 'Remix_Entry', 'Remix_Describe_Title'))
  await page.getByRole('textbox', { name: say('Remix_Describe_Title') }).press('End')
  // Typed at the cursor, behind the old prompt; fill would replace it.
  await page.keyboard.type(words)
  await press(button(page, 'Remix_Describe_Title', 'Remix_Anim3_Button_Finish'))
}

/** Fills in the new app's form. */
async function tryApp(page: Page) {
  await takeAim(page)
  await press(button(page, 'Remix_Entry', 'Remix_Try_App'))
  await press(screenOf(page, 'Remix_Try_App').getByRole('button', { name: 'Is this seat free?' }))
  await takeAim(page)
}

/** The editor below has such a button, too, as soon as there is a result. */
async function choosePublishing(page: Page) {
  // The result has to be open before the last button is picked, or the tap could go to the one in
  // the editor.
  await expect(page.getByRole('heading', { name: say('Remix_Result'), exact: true })).toBeVisible()
  const publish = page.getByRole('button', { name: say('Build_BuildPage_Publish_Action') })
  await press(publish.last())
}

/** Somebody else finds the new app and gets a result of their own. */
async function runAsStranger(page: Page) {
  // A new account of its own, so nothing here depends on being the author.
  await signIn(page)
  await page.goto(`/search?keyword=${encodeURIComponent(NAME)}`)
  await press(page.getByRole('article').filter({ hasText: NAME }).getByRole('link').first())
  await page.getByRole('textbox').last().fill('Land ahead!')
  await press(page.getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) }).last())
  // A picture can only be saved once there is one, so this button stands for a finished run.
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
}

test('an app becomes somebody’s own in a few taps, and others run it', async ({ page, browser, baseURL }) => {
  await signIn(page, { runs: 3 })
  await skipRemixGuide(page)
  await page.goto(SOURCE)
  await press(page.getByRole('button', { name: say('Remix_Entry'), exact: true }))
  await press(page.getByRole('button', { name: say('Remix_Begin') }))
  await changePicture(page, 'captain')
  await changePrompt(page, ', autumn leaves')
  await tryApp(page)
  await press(button(page, 'Remix_Try_App', 'Remix_Generate'))
  await choosePublishing(page)
  await page.getByRole('textbox', { name: say('Remix_Publish_App_Name') }).fill(NAME)
  await press(button(page, 'Remix_Publish_Title', 'Business_Publish_Action'))
  await expect(page.getByText(say('Remix_Publish_Success_Title'))).toBeVisible()

  // A new context shares no cookies with the author's. The baseURL lets it open relative
  // addresses.
  const other = await (await browser.newContext({ baseURL })).newPage()
  await runAsStranger(other)
})

test('whichever line breaks on the way, the app gets finished', async ({ page, context }) => {
  // Locators search anew at each use, so these can be set up before the page is opened.
  const entry = page.getByRole('button', { name: say('Remix_Entry'), exact: true })
  const begin = page.getByRole('button', { name: say('Remix_Begin') })
  const saved = page.getByText(say('Build_BuildPage_AutoSaved'), { exact: true })
  await signIn(page, { runs: 3 })
  await skipRemixGuide(page)
  await page.goto(SOURCE)
  // Each cut is laid right before the step it should hit and is used up by one request. The second
  // tap therefore gets through.
  await cutLine(page, '/fork')
  await press(entry)
  await expect(page.getByRole('alert')).toBeVisible()
  await press(entry)
  await expect(begin).toBeVisible()

  // The star stands for the id: this loses the loading of a single app, and the editor itself
  // offers another try.
  await cutLine(page, '/v1/applications/*')
  await press(begin)
  await press(button(page, 'Remix_Entry', 'Chatbot_Message_Try_Again'))

  // A lost upload is reported, and the picture has to be chosen again from the start.
  await cutLine(page, '/upload/images')
  await changePicture(page, 'crown')
  await expect(page.getByText(say('Build_Upload_Failed_Toast'))).toBeVisible()
  await changePicture(page, 'crown')
  await expect(saved).toBeVisible()

  // Here the save does reach the server and only its answer is lost.
  await cutLine(page, '/v1/applications', true)
  await changePrompt(page, ', autumn leaves')
  await expect(saved).toBeVisible()

  await tryApp(page)
  // Laid after the form is filled in, so that it meets the request that starts the run.
  await cutLine(page, '/images/test')
  await press(button(page, 'Remix_Try_App', 'Remix_Generate'))
  // It might have arrived: the client waits a while for its result.
  await expect(page.getByRole('alert').last()).toBeVisible()
  // Listening begins before the tap, so a quick answer isn't missed.
  const begun = page.waitForResponse('**/images/test')
  await press(button(page, 'Remix_Try_App', 'Remix_Generate'))
  // The server must have answered before the connection goes, or the run itself would be lost
  // instead of its result.
  await begun
  await context.setOffline(true)
  await page.waitForTimeout(AWAY_MS)
  await context.setOffline(false)
  // Nothing is tapped to fetch the result; it has to turn up by itself once the connection is
  // back.
  await choosePublishing(page)

  await page.getByRole('textbox', { name: say('Remix_Publish_App_Name') }).fill('Against All Odds')
  // The app is published although the page hears of a failure. A single tap must still end in the
  // message of success.
  await cutLine(page, '/publish', true)
  await press(button(page, 'Remix_Publish_Title', 'Business_Publish_Action'))
  await expect(page.getByText(say('Remix_Publish_Success_Title'))).toBeVisible()
})
