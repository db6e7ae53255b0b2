/*
 * Replaces the group photo of a remix and checks that the trial then asks for two faces instead of
 * five. openRemix makes the copy by request and opens its editor; download then fetches the new
 * photo through that page, so it can be handed to the file chooser as an upload.
 */
import { expect, type Page, test } from '@playwright/test'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipRemixGuide } from './skipRemixGuide'

/** "Rooftop Band", whose group photo shows five people. */
const PUBLICATION = '1840000000000000006'
const PHOTO_OF_TWO = '/assets/world/photos/globe.jpg'

/** Goes on with a remix that was begun before. */
async function openRemix(page: Page) {
  // Signing in comes first, because its client asks for the copy in the name of the account the
  // page belongs to.
  const { client } = await signIn(page)
  const fork = `POST /api/community/v1/publications/${PUBLICATION}/fork`
  const { data } = await client.ask<ApplicationDetail>(fork)
  await skipRemixGuide(page)
  await page.goto(`/remix/${data.shortId}`)
}

/**
 * The path is fetched inside the page and so resolved against its address; the page must already
 * be at the site.
 */
async function download(page: Page, path: string): Promise<Buffer> {
  // The bytes travel from the browser to the test as a plain array of numbers, from which
  // Buffer.from makes bytes again.
  const bytes = await page.evaluate(
    async address => [...new Uint8Array(await (await fetch(address)).arrayBuffer())],
    path,
  )
  return Buffer.from(bytes)
}

test('a remix takes another group photo, and asks for as many faces as that one has', async ({ page }) => {
  await openRemix(page)
  const change = page.getByRole('button', { name: say('Remix_Change_Group_Photo') })
  await press(change)
  // Waiting starts before the tap, or the chooser could open unnoticed.
  const chooser = page.waitForEvent('filechooser')
  await press(page.getByRole('button', { name: say('FormV2_Group_Photo_Upload') }))
  const buffer = await download(page, PHOTO_OF_TWO)
  await (await chooser).setFiles({ name: 'two.jpg', mimeType: 'image/jpeg', buffer })
  // Disabled first, then enabled: the second check alone could pass before the upload has begun.
  await expect(change).toBeDisabled()
  await expect(change).toBeEnabled()

  // What has been changed is kept without a word.
  await page.reload()
  await press(page.getByRole('button', { name: say('Remix_Try_App') }))
  // Both placeholders become 2, for the two faces of the new photo. With the old one the total
  // would be five and no button would have this name.
  const total = say('AppDetails_Face_Label').replace('{number}', '2').replace('{total}', '2')
  await expect(page.getByRole('button', { name: total })).toBeVisible()
})
