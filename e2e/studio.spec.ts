/*
 * Takes photos through the studio's tools until a result, or a reason why there is none, is on the
 * screen. Each journey signs in first and then goes on from the state that its previous step left.
 * The small helpers return locators, which are looked up anew at each use and so keep working
 * while screens come and go. A file chooser announces itself once, so the wait for it is created
 * before the press that opens it and awaited after.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

/**
 * A relative path counts from the directory in which the tests are started.
 */
const PHOTO = 'web_offline/public/images/network_error.png'
const TOO_SMALL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

const tool = (page: Page) => page.getByRole('button', { name: say('Studio_CutOutPro_Title') })
const save = (page: Page) => page.getByRole('button', { name: say('Business_Download_Action') })
/**
 * Screens that lie on each other may each have such a button. The last one in the document is
 * taken.
 */
const back = (page: Page) => page.getByRole('button', { name: say('Common_Back_Action'), exact: true }).last()

test('a tool presents itself once, works on a photo, and says which photos it cannot take', async ({
  page,
}) => {
  await signIn(page)
  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Studio_Action'), exact: true }))
  await press(tool(page))
  const first = page.waitForEvent('filechooser')
  // The pattern is tied to the beginning alone: after the exclamation mark the button may say
  // more.
  await press(page.getByRole('button', { name: new RegExp(`^${say('Atomic_Try_Button')}!`) }))
  await (await first).setFiles(PHOTO)
  await expect(save(page)).toBeVisible()

  await press(back(page))
  await expect(save(page)).toBeHidden()
  // This time the tool itself opens the chooser, with no press on the presentation's button
  // between. That is what shows that it presents itself once.
  const second = page.waitForEvent('filechooser')
  await press(tool(page))
  await (await second).setFiles({ name: 'dot.png', mimeType: 'image/png', buffer: TOO_SMALL })
  await expect(page.getByRole('heading', { name: say('Atomic_Error_Title') })).toBeVisible()
  // The text has a placeholder whose value is not known here, so just the part before the first
  // brace is looked for. 'At least {size} pixels' would give 'At least '.
  await expect(
    page.getByText(say('Common_Image_Resolution_Small_Error_Toast').split('{')[0]).first(),
  ).toBeVisible()

  // The button of the error leads straight to a new choice of photo. The journey ends once the new
  // run can be minimized, without waiting for its result.
  const third = page.waitForEvent('filechooser')
  await press(page.getByRole('button', { name: say('Atomic_Error_Action') }))
  await (await third).setFiles(PHOTO)
  // The screen of the run before may still be on its way out.
  const minimize = page.getByRole('button', { name: say('Generate_Result_Minimize_Button') }).last()
  await expect(minimize).toBeVisible()
})

test('one tap and one photo dress somebody up, who then moves to music', async ({ page }) => {
  await signIn(page)
  await page.goto('/dressUp')
  await press(page.getByRole('button', { name: 'A Coat for Fog' }))
  const chooser = page.waitForEvent('filechooser')
  await press(page.getByRole('button', { name: say('UploadGuide_FirstUpload_Button') }))
  await (await chooser).setFiles(PHOTO)
  await expect(save(page)).toBeVisible()

  await press(page.getByRole('button', { name: say('Studio_GenerateVideo_Title') }))
  const guide = page.getByRole('button', { name: say('Genvideo_Guide_Button'), exact: true })
  const silence = page.getByRole('button', { name: say('Genvideo_Music_None') })
  // The guide may or may not come. isVisible below answers at once, so one of the two must be on
  // the screen before it is asked.
  await expect(guide.or(silence)).toBeVisible()
  if (await guide.isVisible()) await press(guide)
  await press(silence)
  await press(page.getByRole('button', { name: 'Kettle Swing' }))
  await page.goBack()
  // After going back, exactly one button may carry the name of the song: none would mean that the
  // choice was lost.
  await expect(page.getByRole('button', { name: 'Kettle Swing' })).toHaveCount(1)
  await press(page.getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) }).last())
  const film = page.locator('video').first()
  await expect(film).toBeVisible()
  // Until the metadata of the video is loaded, its duration is NaN, which is not greater than 3.
  // Polling asks again until the length is known.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.duration)).toBeGreaterThan(3)
})

test('words that were laid over a sheet of emoji come back as a new result', async ({ page }) => {
  await signIn(page)
  await page.goto('/emoji')
  await press(page.getByRole('button', { name: say('Use_Action'), exact: true }).first())
  const form = page.getByRole('dialog').last()
  const chooser = page.waitForEvent('filechooser')
  await press(form.getByRole('button', { name: say('PostDetails_Upload_Button') }).first())
  await (await chooser).setFiles(PHOTO)
  const create = form.getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) })
  const waiting = page.getByRole('button', { name: say('Generate_Result_Minimize_Button') })
  const words = page.getByRole('heading', { name: say('TextStyle_Title') })
  // Either sign will do, since a quick run may already show its words. Should both match, first()
  // keeps the locator to one element.
  const started = waiting.or(words).first()
  // Until the photo has arrived, the button says so. Once a run has begun, it is out of reach.
  await expect(async () => {
    // toPass repeats the block when something in it throws. Looking first keeps a later round from
    // pressing again after the run has begun, and the short limits end a failed round soon.
    if (!(await started.isVisible())) await press(create, { timeout: 2000 })
    await expect(started).toBeVisible({ timeout: 2000 })
  }).toPass()

  const confirm = page.getByRole('button', { name: say('Common_Confirm_Action') }).last()
  await expect(words).toBeVisible()
  // Confirming without words must be answered with a message and leave the editor open, as the
  // next step goes on in it.
  await press(confirm)
  await expect(page.getByText(say('Atomic_Error_Text_Blank'))).toBeVisible()
  await press(page.getByRole('button', { name: 'Lexend' }))
  // The line is there once its letters are. Keys write it, too.
  const line = page.getByRole('button', { name: `${say('TextStyle_Title')}: ` })
  // Keys go to whatever has the focus, so the line must have it before Enter can open its text
  // box. Escape has to give the focus back.
  await expect(line).toBeFocused()
  await page.keyboard.press('Enter')
  await page.getByRole('textbox', { name: say('TextStyle_Title') }).fill('Good morning')
  await page.keyboard.press('Escape')
  await expect(line).toBeFocused()
  // A name given as a string matches a part of the whole, so the locator still finds the line
  // after the words were added to its name.
  await expect(line).toHaveAccessibleName(/Good morning/)
  // The wait stands before the loop because any of its presses may be the one that sends the
  // request.
  const saved = page.waitForResponse(/composite-generate/)
  await expect(async () => {
    await press(confirm)
    await expect(page.locator('[aria-busy="true"]')).toBeVisible({ timeout: 500 })
  }).toPass()
  expect((await (await saved).json()).code).toBe(0)
  await expect(page.getByRole('button', { name: say('AddWhatsApp_Button_Text') })).toBeVisible()
  // Also from a page that was entered by its address.
  await press(page.getByRole('button', { name: say('Vavuze_Home_Tab') }))
  // The path alone is compared, so a query would not matter.
  await expect(page).toHaveURL(url => url.pathname === '/')
})
