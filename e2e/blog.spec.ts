/*
 * Checks that the blog's list of latest articles grows on request, can be narrowed to one category
 * and opens an article in a new window. The steps build on each other: the article that is opened
 * comes from the narrowed list, and its title is read before the tap to be compared with the
 * heading in the popup.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'

test('the blog shows what its readers choose', async ({ page }) => {
  await page.goto('/blog')
  const latest = page.locator('section', {
    has: page.getByRole('heading', { name: say('Blog_Latest_Title') }),
  })
  await expect(latest.getByRole('link')).toHaveCount(6)
  await press(latest.getByRole('button', { name: say('Comment_ViewMore_Text') }))
  await expect.poll(() => latest.getByRole('link').count()).toBeGreaterThan(6)

  await press(latest.getByRole('button', { name: say('Tag_SelectCategory_Text') }))
  await press(page.getByRole('dialog').getByRole('button', { name: 'Small Stories' }))
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(latest.getByRole('button', { name: 'Small Stories' })).toHaveAttribute('aria-pressed', 'true')
  await expect(latest.getByText('How To ·')).toHaveCount(0)
  const article = latest.getByRole('link').first()
  const title = await article.getByRole('heading').textContent()
  // Listening starts before the tap, as the popup could open before a later wait began.
  const opened = page.waitForEvent('popup')
  await press(article)
  await expect((await opened).getByRole('heading', { name: title ?? '' })).toBeVisible()
})
