/*
 * Checks what can be done with a finished picture: saving it in the app and in a desktop browser,
 * loading it again after a failure, and finding it by a link. The app's pages save through
 * window.AndroidInterface, the browser's by an ordinary download. openBrowser gives the desktop
 * tests a page at the same address without its "app." part, and these tests close that page
 * themselves.
 */
import { type Browser, expect, test } from '@playwright/test'
import type { ListPage } from '#/foundation/api/records/common'
import type { Task } from '#/foundation/api/records/tasks'
import { APP, makePicture } from './makePicture'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

/** Somebody at a desk. */
const openBrowser = (browser: Browser, baseURL = '') =>
  browser.newPage({ baseURL: baseURL.replace('app.', ''), isMobile: false, hasTouch: false })

test('the app saves a picture, and Back closes the sheet below it first', async ({ page }) => {
  await makePicture(page)
  // Not awaited here: the promise settles only when the page calls downloadImage, which the tap
  // below brings about.
  const savedType = page.evaluate(
    () =>
      new Promise<string | null>(resolve => {
        // Stands in for the app's own method and reports the type of what the address delivers,
        // for example image/jpeg.
        const downloadImage = async (url: string) => resolve((await fetch(url)).headers.get('content-type'))
        Object.assign(window.AndroidInterface ?? {}, { downloadImage })
      }),
  )
  await press(page.getByRole('button', { name: say('Business_Download_Action') }))
  expect(await savedType).toContain('image/')

  await page.goBack()
  await press(page.getByRole('button', { name: say('Result_Information') }))
  const sheet = page.getByRole('heading', { name: say('Result_Information') })
  await expect(sheet).toBeVisible()
  // Back may close only the sheet. The button checked last shows that the result below is still
  // open.
  await page.goBack()
  await expect(sheet).toBeHidden()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
})

test('a desktop browser saves a picture', async ({ browser, baseURL }) => {
  const page = await openBrowser(browser, baseURL)
  await signIn(page)
  await makePicture(page)
  // The download is listened for before the click that starts it.
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: say('Business_Download_Action') }).click()
  expect((await download).suggestedFilename()).toContain(APP)
  await page.close()
})

test('a picture that cannot be loaded is asked for again, and its run is no failure', async ({ page }) => {
  // The route reads this at each request, so changing it later lets the next attempt through.
  let isLost = true
  await page.route(/\/assets\/images\/app_.*watermark/, route =>
    isLost ? route.fulfill({ status: 404 }) : route.continue(),
  )
  await makePicture(page)
  // Several results can lie in the document; the one meant is the one that offers another try.
  const result = page
    .getByRole('main')
    .filter({ has: page.getByRole('button', { name: say('Chatbot_Message_Try_Again') }) })
  await expect(result).toBeVisible()
  isLost = false
  await press(result.getByRole('button', { name: say('Chatbot_Message_Try_Again') }))
  const picture = page.getByRole('main').getByRole('img', { name: APP })
  // An image that failed to load is complete, too. Only a width other than 0 proves that there is
  // a picture.
  await expect(picture.last()).toHaveJSProperty('complete', true)
  await expect(picture.last()).not.toHaveJSProperty('naturalWidth', 0)
})

test('a link finds a result however old it is, and says when it is gone', async ({ browser, baseURL }) => {
  const page = await openBrowser(browser, baseURL)
  // Enough results that the one looked for lies beyond the first page of the list.
  const { client } = await signIn(page, { results: 60 })
  const readPage = async (lastValue = '') => {
    const path = `GET /api/resources/v1/task/task-pend/list?lastValue=${lastValue}`
    return (await client.ask<ListPage<Task>>(path)).data
  }
  let results = await readPage()
  // Each page names the value where the next one begins. The loop ends with the last page, whose
  // last entry is taken below.
  while (results.page.hasMore) results = await readPage(results.page.lastValue)

  const save = page.getByRole('button', { name: say('Business_Download_Action') })
  await page.goto(`/isInternal?target=TaskList&id=${results.list.at(-1)?.id}`)
  await expect(save).toBeVisible()
  await page.goto('/isInternal?target=TaskList&id=999')
  await expect(page.getByText(say('Tasks_Gone_Title'))).toBeVisible()
  // Checked after the notice is there, since before the page has loaded the button would be
  // missing anyway.
  await expect(save).toBeHidden()
  await page.close()
})
