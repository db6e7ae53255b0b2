import { createHash } from 'node:crypto'
import { type Browser, expect, test } from '@playwright/test'
import { APP, makePicture } from './makePicture'
import { say } from './say'

const SLOW = { timeout: 30_000 }

/** Somebody at a desk. */
async function openDesktop(browser: Browser, baseURL: string | undefined, email: string) {
  const desktop = await browser.newContext({
    baseURL: baseURL?.replace('app.', ''),
    isMobile: false,
    hasTouch: false,
  })
  const password = createHash('md5').update('open-sesame').digest('hex')
  await desktop.request.post('/api/user/v1/accounts/email/login', { data: { email, password } })
  return desktop
}

test('the app saves a picture, and Back closes the sheet below it first', async ({ page }) => {
  await makePicture(page)
  const savedType = page.evaluate(
    () =>
      new Promise<string | null>(resolve => {
        const downloadImage = async (url: string) => resolve((await fetch(url)).headers.get('content-type'))
        Object.assign(window.AndroidInterface ?? {}, { downloadImage })
      }),
  )
  await page.getByRole('button', { name: say('Business_Download_Action') }).tap()
  expect(await savedType).toContain('image/')

  await page.goBack()
  await page.getByRole('button', { name: say('Result_Information') }).tap()
  const sheet = page.getByRole('heading', { name: say('Result_Information') })
  await expect(sheet).toBeVisible()
  await page.goBack()
  await expect(sheet).toBeHidden()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
})

test('a desktop browser saves a picture', async ({ browser, baseURL }) => {
  const desktop = await openDesktop(browser, baseURL, 'pro@example.com')
  const page = await desktop.newPage()
  await makePicture(page)
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: say('Business_Download_Action') }).click()
  expect((await download).suggestedFilename()).toContain(APP)
  await desktop.close()
})

test('a picture that cannot be loaded is asked for again, and its run is no failure', async ({ page }) => {
  let isLost = true
  await page.route(/\/assets\/images\/app_.*watermark/, route =>
    isLost ? route.fulfill({ status: 404 }) : route.continue(),
  )
  await makePicture(page)
  const result = page
    .getByRole('main')
    .filter({ has: page.getByRole('button', { name: say('Chatbot_Message_Try_Again') }) })
  await expect(result).toBeVisible(SLOW)
  isLost = false
  await result.getByRole('button', { name: say('Chatbot_Message_Try_Again') }).tap()
  const picture = page.getByRole('main').getByRole('img', { name: APP })
  await expect(picture.last()).toHaveJSProperty('complete', true)
  await expect(picture.last()).not.toHaveJSProperty('naturalWidth', 0)
})

test('a link finds a result however old it is, and says when it is gone', async ({ browser, baseURL }) => {
  const user = 'mega@example.com'
  const desktop = await openDesktop(browser, baseURL, user)
  await desktop.request.post('/platform/crowd', { data: { results: 60, user } })
  const readPage = async (lastValue: string) => {
    const reply = await desktop.request.get('/api/resources/v1/task/task-pend/list', {
      params: { lastValue },
    })
    return (await reply.json()).data
  }
  let results = await readPage('')
  while (results.page.hasMore) results = await readPage(results.page.lastValue)

  const page = await desktop.newPage()
  const save = page.getByRole('button', { name: say('Business_Download_Action') })
  await page.goto(`/isInternal?target=TaskList&id=${results.list.at(-1).id}`)
  await expect(save).toBeVisible(SLOW)
  await page.goto('/isInternal?target=TaskList&id=999')
  await expect(page.getByText(say('Tasks_Gone_Title'))).toBeVisible(SLOW)
  await expect(save).toBeHidden()
  await desktop.close()
})
