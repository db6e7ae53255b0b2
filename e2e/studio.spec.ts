import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

// Faces are looked for, and pictures drawn.
test.setTimeout(240_000)
const SLOW = { timeout: 60_000 }
const PHOTO = 'web_offline/public/images/network_error.png'
const TOO_SMALL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

const tool = (page: Page) => page.getByRole('button', { name: say('Studio_CutOutPro_Title') })
const save = (page: Page) => page.getByRole('button', { name: say('Business_Download_Action') })
const back = (page: Page) => page.getByRole('button', { name: say('Common_Back_Action') }).last()

test('a tool presents itself once, works on a photo, and says which photos it cannot take', async ({
  page,
}) => {
  await signIn(page, 'pro@example.com')
  await page.getByRole('button', { name: say('Tab_Studio_Action'), exact: true }).tap()
  await tool(page).tap(SLOW)
  const first = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: `${say('Atomic_Try_Button')}!` }).tap()
  await (await first).setFiles(PHOTO)
  await expect(save(page)).toBeVisible(SLOW)

  await back(page).tap()
  await expect(save(page)).toBeHidden()
  const second = page.waitForEvent('filechooser')
  await tool(page).tap()
  await (await second).setFiles({ name: 'dot.png', mimeType: 'image/png', buffer: TOO_SMALL })
  await expect(page.getByRole('heading', { name: say('Atomic_Error_Title') })).toBeVisible(SLOW)
  await expect(
    page.getByText(say('Common_Image_Resolution_Small_Error_Toast').split('{')[0]).first(),
  ).toBeVisible()

  const third = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: say('Atomic_Error_Action') }).tap()
  await (await third).setFiles(PHOTO)
  // The screen of the run before may still be on its way out.
  const minimize = page.getByRole('button', { name: say('Generate_Result_Minimize_Button') }).last()
  await expect(minimize).toBeVisible(SLOW)
})

test('one tap and one photo dress somebody up, who then moves to music', async ({ page }) => {
  // Results of others would come in between.
  await signIn(page, 'standard@example.com')
  await page.goto('/dressUp')
  await page.getByRole('button', { name: 'A Coat for Fog' }).tap(SLOW)
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: say('UploadGuide_FirstUpload_Button') }).tap()
  await (await chooser).setFiles(PHOTO)
  await expect(save(page)).toBeVisible(SLOW)

  await page.getByRole('button', { name: say('Studio_GenerateVideo_Title') }).tap()
  const guide = page.getByRole('button', { name: say('Genvideo_Guide_Button'), exact: true })
  const silence = page.getByRole('button', { name: say('Genvideo_Music_None') })
  await expect(guide.or(silence)).toBeVisible()
  // Presented once: who walks here again knows it.
  if (await guide.isVisible()) await guide.tap()
  await silence.tap()
  await page.getByRole('button', { name: 'Kettle Swing' }).tap(SLOW)
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Kettle Swing' })).toHaveCount(1)
  await page.getByRole('button', { name: say('Creator_Create_Action'), exact: true }).tap()
  const film = page.locator('video').first()
  await expect(film).toBeVisible(SLOW)
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.duration), SLOW).toBeGreaterThan(3)
})

test('words that were laid over a sheet of emoji come back as a new result', async ({ page }) => {
  await signIn(page, 'pro@example.com')
  await page.goto('/emoji')
  await page
    .getByRole('button', { name: say('Use_Action'), exact: true })
    .first()
    .tap(SLOW)
  const form = page.getByRole('dialog').last()
  const chooser = page.waitForEvent('filechooser')
  await form
    .getByRole('button', { name: say('PostDetails_Upload_Button') })
    .first()
    .tap()
  await (await chooser).setFiles(PHOTO)
  const create = form.getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) })
  const waiting = page.getByRole('button', { name: say('Generate_Result_Minimize_Button') })
  const words = page.getByRole('heading', { name: say('TextStyle_Title') })
  const started = waiting.or(words).first()
  // Until the photo has arrived, the button says so. Once a run has begun, it is out of reach.
  await expect(async () => {
    if (!(await started.isVisible())) await create.tap({ timeout: 2000 })
    await expect(started).toBeVisible({ timeout: 2000 })
  }).toPass(SLOW)

  const confirm = page.getByRole('button', { name: say('Common_Confirm_Action') }).last()
  await expect(words).toBeVisible(SLOW)
  await confirm.tap()
  await expect(page.getByText(say('Atomic_Error_Text_Blank'))).toBeVisible()
  await page.getByRole('button', { name: 'Lexend' }).tap()
  // The line is there once its letters are. Keys write it, too.
  const line = page.getByRole('button', { name: `${say('TextStyle_Title')}: ` })
  await expect(line).toBeFocused(SLOW)
  await page.keyboard.press('Enter')
  await page.getByRole('textbox', { name: say('TextStyle_Title') }).fill('Good morning')
  await page.keyboard.press('Escape')
  await expect(line).toBeFocused()
  await expect(line).toHaveAccessibleName(/Good morning/)
  const saved = page.waitForResponse(/composite-generate/, SLOW)
  await expect(async () => {
    await confirm.tap()
    await expect(page.locator('[aria-busy="true"]')).toBeVisible({ timeout: 500 })
  }).toPass(SLOW)
  expect((await (await saved).json()).code).toBe(0)
  await expect(page.getByRole('button', { name: say('AddWhatsApp_Button_Text') })).toBeVisible(SLOW)
})
