import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'
import { skipRemixGuide } from './skipRemixGuide'

// Faces are looked for.
test.setTimeout(180_000)
const SLOW = { timeout: 60_000 }
/** "Rooftop Band", whose group photo shows five people. */
const PUBLICATION = '1840000000000000006'
const PHOTO_OF_TWO = '/assets/world/photos/globe.jpg'

/** Goes on with a remix that was begun before. */
async function openRemix(page: Page) {
  const shortId = await page.evaluate(async id => {
    const reply = await fetch(`/api/community/v1/publications/${id}/fork`, { method: 'POST' })
    return (await reply.json()).data.shortId
  }, PUBLICATION)
  await skipRemixGuide(page)
  await page.goto(`/remix/${shortId}`)
}

async function download(page: Page, path: string): Promise<Buffer> {
  const bytes = await page.evaluate(
    async address => [...new Uint8Array(await (await fetch(address)).arrayBuffer())],
    path,
  )
  return Buffer.from(bytes)
}

test('a remix takes another group photo, and asks for as many faces as that one has', async ({ page }) => {
  await signIn(page, 'trial@example.com')
  await openRemix(page)
  const change = page.getByRole('button', { name: say('Remix_Change_Group_Photo') })
  await change.tap(SLOW)
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: say('FormV2_Group_Photo_Upload') }).tap()
  const buffer = await download(page, PHOTO_OF_TWO)
  await (await chooser).setFiles({ name: 'two.jpg', mimeType: 'image/jpeg', buffer })
  await expect(change).toBeDisabled()
  await expect(change).toBeEnabled(SLOW)

  // What has been changed is kept without a word.
  await page.reload()
  await page.getByRole('button', { name: say('Remix_Try_App') }).tap(SLOW)
  const total = say('AppDetails_Face_Label').replace('{number}', '2').replace('{total}', '2')
  await expect(page.getByRole('button', { name: total })).toBeVisible(SLOW)
})
