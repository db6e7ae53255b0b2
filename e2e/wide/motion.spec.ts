/*
 * An app is built that moves a person in a photo like the one in a film, then it is tried, and its
 * stored form is read back through the API. The builder's pages do the work, while the client from
 * signIn checks what was saved. Both files come from the server under test and are handed over by
 * upload.
 */
import { expect, type Locator, test } from '@playwright/test'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

const film = `http://localhost:${process.env.E2E_PORT}/assets/world/clips/polka.mp4`
const photo = `http://localhost:${process.env.E2E_PORT}/assets/world/photos/joe.jpg`

async function upload(button: Locator, address: string, mimeType: string) {
  // The file is fetched by the test itself and kept in memory, so it need not lie on the disk.
  const buffer = Buffer.from(await (await fetch(address)).arrayBuffer())
  const dialog = button.page().waitForEvent('filechooser')
  await press(button)
  // The last nine characters of the film's address are polka.mp4, which becomes the name of the
  // file.
  await (await dialog).setFiles({ name: address.slice(-9), mimeType, buffer })
}

test('the chosen stretch of a film is what an app copies its motion from', async ({ page }) => {
  const { client } = await signIn(page, { like: 'plus', credits: 50 })
  await page.goto('/build')
  // What is new in the builder lies over it until it was read.
  await press(page.getByRole('button', { name: say('Build_Upgrade_Close_Button') }))
  await press(page.getByRole('button', { name: say('FormV2_Image_Name') }))
  await press(page.getByRole('switch', { name: say('Build_BuildPage_UserUpload_Tab') }))
  await press(page.getByRole('dialog').getByRole('button', { name: say('Build_BuildPage_FaceNew') }))
  await page.keyboard.press('Escape')
  await press(page.getByRole('button', { name: say('Form_MotionImitation_Entrance') }))
  await upload(page.getByRole('button', { name: say('FormV2_Video_upload') }), film, 'video/mp4')
  await press(page.getByRole('button', { name: say('Form_Motionlimiation_ClipSelect_All') }))

  await upload(
    page.getByRole('button', { name: say('PostDetails_Upload_Button'), exact: true }),
    photo,
    'image/jpeg',
  )
  // The crop button is enabled once the photo has arrived, so the try does not start without it.
  await expect(page.getByRole('button', { name: say('Crop_Title') })).toBeEnabled()
  const run = page.waitForResponse('**/images/test')
  await press(page.getByRole('button', { name: say('Build_BuildPage_TryYourApp_Action') }))
  expect((await (await run).json()).code).toBe(0)
  // By now the address ends in the id of the app, which is read only after the try has been
  // answered.
  const appId = new URL(page.url()).pathname.split('/').at(-1)
  const { data } = await client.ask<ApplicationDetail>(`GET /api/resources/v1/applications/${appId}`)
  // The form is stored as a JSON text. If it is missing, parsing the empty string throws, and the
  // test fails here.
  expect(JSON.parse(data.form ?? '')).toContainEqual(
    expect.objectContaining({
      type: 'animate',
      clip: expect.objectContaining({
        startMs: 0,
        isDirty: false,
        mediaData: expect.stringMatching(/\.mp4$/),
      }),
    }),
  )
})
