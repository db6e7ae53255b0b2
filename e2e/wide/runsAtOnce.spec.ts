/*
 * Starts three runs in two apps, disturbs the page, and checks that each result appears under the
 * app it came from. The same steps run once for each kind of trouble, and the runs are begun one
 * by one, each as soon as the one before has been accepted.
 */
import { expect, type Page, test, type WebSocketRoute } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { createButton } from './createButton'

async function run(page: Page) {
  const answer = page.waitForResponse('**/images/generate')
  await press(createButton(page))
  expect((await (await answer).json()).code).toBe(0)
}

async function openApp(page: Page, name: string) {
  const field = page.getByRole('searchbox')
  await field.fill(name)
  await field.press('Enter')
  await press(page.locator('main:visible').getByRole('link', { name }).first())
  await expect(page.getByRole('heading', { level: 1, name })).toBeVisible()
}

/** What has come of the runs of the app on the screen. */
const results = (page: Page) => page.getByRole('region', { name: say('Business_Result_Title') })

for (const trouble of ['a lost connection', 'a reload']) {
  test(`three runs at once in two apps, one of which fails, end where they began, also after ${trouble}`, async ({
    page,
  }) => {
    const lines: WebSocketRoute[] = []
    // Has to stand before the page opens its first connection. Messages still pass to the server
    // and back; the lines are kept only so that they can be closed later.
    await page.routeWebSocket(/socket\.io/, line => {
      line.connectToServer()
      lines.push(line)
    })
    await signIn(page, { like: 'plus' })
    await page.goto('/boat7')
    await run(page)
    const words = page.getByRole('main').getByRole('textbox').last()
    await words.fill('a boat that will fail')
    await run(page)
    await openApp(page, 'Fog Forest')
    await run(page)

    if (trouble === 'a reload') await page.reload()
    else for (const line of lines) await line.close()
    await expect(results(page).getByRole('img', { name: 'Fog Forest' })).toBeVisible()
    // Searching and opening the app each added a step, so two lead back to the first app.
    await page.goBack()
    await page.goBack()
    await expect(page.getByRole('heading', { level: 1, name: 'Harbour in Blue' })).toBeVisible()
    await expect(words).toHaveValue('a boat that will fail')
    // Of the two runs here, exactly one failed and one has a picture; Fog Forest's result must not
    // appear among them.
    await expect(results(page).getByText(say('Business_GenerateFailed_Text'))).toHaveCount(1)
    await expect(results(page).getByRole('img', { name: 'Harbour in Blue' })).toHaveCount(1)
  })
}
