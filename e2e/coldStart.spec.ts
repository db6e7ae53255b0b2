import { type Browser, expect, type Route, test } from '@playwright/test'

/** From the first drawing of the shell: ten seconds, and a moment to fade. */
const SPLASH_LIMIT_MS = 11_000

/** Everything that a new phone asks for before its first screen is complete. */
const START_REQUESTS = [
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

async function startWithout(browser: Browser, baseURL: string, path: string, fault: (route: Route) => void) {
  const context = await browser.newContext({ baseURL })
  const page = await context.newPage()
  await page.route(url => url.pathname === path, fault)
  await page.goto('/')
  await page.locator('#__stack').waitFor({ state: 'attached' })
  await expect(page.locator('#globalLoading'), `${path}: splash`).toHaveCount(0, { timeout: SPLASH_LIMIT_MS })
  // The onboarding may come, or not: that depends on what is missing.
  const onboarding = page.getByRole('dialog', { name: 'Choose one' }).getByRole('button', { name: 'Close' })
  await page.addLocatorHandler(onboarding, () => onboarding.tap())
  await page.getByRole('button', { name: 'Me', exact: true }).tap()
  await expect(page.getByRole('dialog'), `${path}: a tap answers`).toBeVisible({ timeout: SPLASH_LIMIT_MS })
  await context.close()
}

for (const [name, fault] of Object.entries(FAULTS)) {
  test(`a new phone gets past the splash and its taps work while a request is ${name}`, async ({
    browser,
    baseURL,
  }) => {
    await Promise.all(START_REQUESTS.map(path => startWithout(browser, String(baseURL), path, fault)))
  })
}
