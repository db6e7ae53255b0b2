import { expect, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }

test('the Community tab leads to a topic, and that to the apps it is made with', async ({ page }) => {
  // To others, the app shows the characters in its place.
  await signIn(page, 'premium@example.com')
  await page.getByRole('button', { name: say('Tab_Community_Action'), exact: true }).tap()
  const topic = page.getByRole('heading', { level: 2 }).first()
  const name = (await topic.textContent(SLOW)) ?? ''
  await topic.tap()
  await expect(page.getByRole('heading', { level: 1, name })).toBeVisible(SLOW)
  await page.getByRole('tab', { name: say('TopicDetail_New_Tab') }).tap()
  const posts = page.getByRole('tabpanel', { name: say('TopicDetail_New_Tab') })
  await expect(posts.getByRole('link').first()).toBeVisible(SLOW)

  await page.getByRole('button', { name: say('TopicDetail_Joinnow_Button') }).tap()
  await expect(page).toHaveURL(/\/tag-app\//)
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL(/\/tag$/)

  // Only a topic that the server doesn't know is gone.
  await page.goto('/tag/1')
  await expect(page.getByText(say('TopicDetail_DeletedPage_Title'))).toBeVisible(SLOW)
})
