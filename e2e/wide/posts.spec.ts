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

test('arrows walk on in the wall that a post was opened from, and its app runs there, too', async ({
  page,
}) => {
  await page.goto('/post')
  const posts = page.locator('article a[href^="/post/"]')
  await expect(posts.nth(2)).toBeVisible()
  const [first, second] = await posts.evaluateAll(links => links.map(link => link.getAttribute('href')))
  await posts.first().click()
  await expect(page.getByRole('button', { name: say('Imagedetail_Toggle_Tip') })).toBeVisible()
  await expect(page.getByRole('button', { name: say('Imagedetail_Previous_Tip') })).toBeHidden()
  await page.keyboard.press('ArrowRight')
  await expect(page).toHaveURL(new RegExp(`${second}$`))
  await page.getByRole('button', { name: say('Imagedetail_Previous_Tip') }).click()
  await expect(page).toHaveURL(new RegExp(`${first}$`))
  await page.goBack()
  await expect(page).toHaveURL(/\/post$/)

  const stickers = page.getByRole('article').filter({ has: page.locator('a[href="/post/zs7b2"]') })
  await stickers.hover()
  const similar = say('Business_CreateTheSame_Action')
  await stickers.getByRole('button', { name: similar }).click()
  const form = page.getByRole('dialog', { name: similar })
  await expect(form.getByRole('button', { name: 'mouth full of rice', pressed: true })).toBeVisible()
  await expect(form.getByText(say('PostDetails_Upload_Button'), { exact: true })).toBeVisible()
})
