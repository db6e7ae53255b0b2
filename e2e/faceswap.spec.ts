/*
 * Takes a user from the feed of films to a finished one of their own. A swipe moves on to the next
 * film, a group photo is uploaded and one face is picked from it, the run is sent, and the result
 * is handed to the device for saving. The order matters, since each step waits for a state that
 * the step before has brought about.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { swipe } from './swipe'

// A film with somebody in it is made picture by picture.
/** Five musicians, of whom one is to dance. */
const GROUP = '/assets/world/photos/rooftop.jpg'

/**
 * Sections that are inert lie behind the current one, so their videos are left out.
 */
const film = (page: Page) => page.locator('section:not([inert]) video').last()
const create = (page: Page) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}`) })

/**
 * Returns a function because expect.poll has to ask again and again until the video is no longer
 * paused.
 */
const isPlaying = (page: Page) => () => film(page).evaluate((video: HTMLVideoElement) => !video.paused)

test('somebody swipes to a film, puts one of a group in it, watches and saves it', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('isGestureGuidance', 'true'))
  await signIn(page, { like: 'plus' })
  await page.goto('/faceswap')
  await press(page.getByText('Corner Dancer'))
  await expect.poll(isPlaying(page)).toBe(true)
  const first = page.url()
  await swipe(page, [150, 480], [150, 4])
  await expect(page).not.toHaveURL(first)
  await expect.poll(isPlaying(page)).toBe(true)
  // Counts across the whole document, unlike film(), so a film that plays on after it was swiped
  // away is noticed.
  expect(
    await page
      .locator('video')
      .evaluateAll(all => all.filter(video => !(video as HTMLVideoElement).paused).length),
  ).toBe(1)

  // Results of evaluate have to be serializable, so the bytes cross over as an array of numbers
  // and become a Buffer here.
  const photo = Buffer.from(
    await page.evaluate(async path => [...new Uint8Array(await (await fetch(path)).arrayBuffer())], GROUP),
  )
  await press(page.getByRole('button', { name: say('PostDetails_Upload_Button'), exact: true }))
  const chooser = page.waitForEvent('filechooser')
  await press(page.getByRole('button', { name: say('UploadGuide_FirstUpload_Button') }))
  await (await chooser).setFiles({ name: 'group.jpg', mimeType: 'image/jpeg', buffer: photo })
  await press(page.getByRole('button', { name: `${say('FaceSwap_UploadImage_Title')} 3` }))

  const sent = page.waitForRequest(/template\/generate/)
  // The button is busy while the photo is still being prepared, and a press would come too early.
  await expect(create(page)).not.toHaveAttribute('aria-busy')
  await press(create(page))
  expect((await sent).postDataJSON().images).toHaveLength(1)
  const save = page.getByRole('button', { name: say('Business_Download_Action') })
  await expect(save).toBeVisible()
  // The duration is NaN until the metadata has loaded. NaN is not greater than 3, so the polling
  // goes on until there is a real length.
  await expect
    .poll(() =>
      page
        .locator('video')
        .last()
        .evaluate((video: HTMLVideoElement) => video.duration),
    )
    .toBeGreaterThan(3)
  // Not awaited here: the promise settles when the save button calls the replaced function, so
  // waiting at this point would block the press that sets it off.
  const savedType = page.evaluate(
    () =>
      new Promise<string | null>(resolve => {
        const downloadVideo = async (url: string) => resolve((await fetch(url)).headers.get('content-type'))
        Object.assign(window.AndroidInterface ?? {}, { downloadVideo })
      }),
  )
  await press(save)
  expect(await savedType).toContain('video/')
})
