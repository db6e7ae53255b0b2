import { expect, test } from '@playwright/test'

test('a new phone becomes a guest, the splash goes and nothing breaks', async ({ page }) => {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.message))
  const signIn = page.waitForResponse('**/accounts/tourist/login')
  await page.goto('/')
  expect((await (await signIn).json()).data).toMatchObject({ tourist: true, register: true })
  await expect(page.locator('#globalLoading')).toHaveCount(0)
  expect(errors).toEqual([])
})

test('a browser stays signed out until somebody signs in', async ({ page, baseURL }) => {
  const user = page.waitForResponse('**/api/user/v2/accounts')
  await page.goto(String(baseURL).replace('app.localhost', 'localhost'))
  expect((await (await user).json()).code).toBe(100007)
  await expect(page.locator('#globalLoading')).toHaveCount(0)
  expect(await page.evaluate(() => 'AndroidInterface' in window)).toBe(false)
})
