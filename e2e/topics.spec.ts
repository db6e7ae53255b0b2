/*
 * Walks from the list of topics into the first one and on to its apps, returns by the history, and
 * finally asks for a topic that is gone.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

test('the Community tab leads to a topic, and that to the apps it is made with', async ({ page }) => {
  // To others, the app shows the characters in its place.
  await signIn(page, { like: 'premium' })
  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Community_Action'), exact: true }))
  const topic = page.getByRole('heading', { level: 2 }).first()
  // Whichever topic comes first is taken, so its name is read before the press and then expected
  // as the main heading.
  const name = (await topic.textContent()) ?? ''
  await press(topic)
  await expect(page.getByRole('heading', { level: 1, name })).toBeVisible()
  await press(page.getByRole('tab', { name: say('TopicDetail_New_Tab') }))
  // Tab and panel share one name and are told apart by their role.
  const posts = page.getByRole('tabpanel', { name: say('TopicDetail_New_Tab') })
  await expect(posts.getByRole('link').first()).toBeVisible()

  await press(page.getByRole('button', { name: say('TopicDetail_Joinnow_Button') }))
  await expect(page).toHaveURL(/\/tag-app\//)
  // One step leads back to the topic, the second to the list.
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL(/\/tag$/)

  // Only a topic that the server doesn't know is gone.
  await page.goto('/tag/1')
  await expect(page.getByText(say('TopicDetail_DeletedPage_Title'))).toBeVisible()
})
