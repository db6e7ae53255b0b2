import { expect, test } from '@playwright/test'

test('a new phone becomes a guest and sees the home page', async ({ page }) => {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.message))
  const signIn = page.waitForResponse('**/accounts/tourist/login')
  await page.goto('/')
  expect((await (await signIn).json()).data).toMatchObject({ tourist: true, register: true })
  await expect(page.locator('#globalLoading')).toBeHidden()
  await expect(page.getByText('Start Here')).toBeVisible()
  await expect(page.getByText('Harbour in Blue').first()).toBeVisible()
  expect(errors).toEqual([])
})
