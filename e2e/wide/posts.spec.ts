import { expect, test } from '@playwright/test'
import { say } from '../say'

test('a post leads from the wall to its app, without the photo of its author, and back', async ({ page }) => {
  await page.goto('/post')
  const post = page.locator('article a[href="/post/zs7b2"]')
  await expect(post).toBeVisible()
  await page.keyboard.press('a')
  await expect(page.getByRole('button', { name: say('Business_Output_Label'), exact: true })).toBeVisible()

  await post.click()
  await expect(page).toHaveURL(/\/post\/zs7b2$/)
  await expect(page.getByRole('heading', { level: 1, name: 'Hana Sori' })).toBeVisible()
  await page.getByRole('button', { name: say('Business_CreateTheSame_Action'), exact: true }).click()
  await expect(page).toHaveURL(/\/stik9$/)
  await expect(page.getByRole('button', { name: 'mouth full of rice', pressed: true })).toBeVisible()
  await expect(page.getByText(say('PostDetails_Upload_Button'), { exact: true })).toBeVisible()

  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/\/post\/zs7b2$/)
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/\/post$/)
  await expect(post).toBeFocused()
})
