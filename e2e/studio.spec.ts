import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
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
  await expect(save(page)).toBeVisible(SLOW)
})

test('one tap and one photo dress somebody up', async ({ page }) => {
  await signIn(page, 'pro@example.com')
  await page.goto('/dressUp')
  await page.getByRole('button', { name: 'Try It On' }).tap(SLOW)
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: say('UploadGuide_FirstUpload_Button') }).tap()
  await (await chooser).setFiles(PHOTO)
  await expect(save(page)).toBeVisible(SLOW)
})
