import { expect, type Route, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

/** From the first drawing of the shell: ten seconds, and time for a busy machine. */
const SPLASH_LIMIT_MS = 20_000

/** What a new phone asks for as it starts. */
const START_REQUESTS = [
  '/api/resources/v2/vavuze',
  '/api/user/v2/accounts',
  '/api/user/v1/accounts/tourist/login',
  '/api/common/v1/setting',
  '/api/resources/statistic/v1/user-behaviour',
  '/api/resources/v1/assets/user-property',
  '/api/resources/v2/product',
  '/api/resources/v1/capability/banners/list-with-apps',
]

const FAULTS: Record<string, (route: Route) => void> = {
  lost: route => void route.abort(),
  refused: route => void route.fulfill({ json: { code: 500, msg: 'Not now', data: null } }),
  unanswered: () => {},
}

for (const path of START_REQUESTS) {
  for (const [name, fault] of Object.entries(FAULTS)) {
    test(`a new phone gets past the splash and its taps work while ${path} is ${name}`, async ({ page }) => {
      await page.route(url => url.pathname === path, fault)
      await page.goto('/')
      await page.locator('#__stack').waitFor({ state: 'attached' })
      await expect(page.locator('#globalLoading')).toHaveCount(0, { timeout: SPLASH_LIMIT_MS })
      // The onboarding may come, or not: that depends on what is missing.
      const onboarding = page
        .getByRole('dialog', { name: say('Onboarding_Title') })
        .getByRole('button', { name: say('Common_Close_Action') })
      await page.addLocatorHandler(onboarding, () => press(onboarding))
      await press(page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }))
      await expect(page.getByRole('dialog')).toBeVisible()
    })
  }
}

test('what got lost while the connection was away for a moment works when it is back', async ({ page }) => {
  await skipOnboarding(page)
  let isLost = true
  // The parts of the client that come after the first screen.
  await page.route(/\/assets\/(tasks|app|form|ToastHost)-/, route =>
    isLost ? route.abort('internetdisconnected') : route.continue(),
  )
  await page.goto('/')
  await expect(page.locator('#globalLoading')).toHaveCount(0, { timeout: SPLASH_LIMIT_MS })
  isLost = false
  await press(page.getByText('Harbour in Blue').first())
  await press(page.getByRole('dialog').getByRole('button', { name: say('Creator_Create_Action') }))
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
})
