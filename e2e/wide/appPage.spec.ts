/*
 * Takes a finished work over into the form of its app and checks the outcome in the request that
 * is sent, not in the fields on the screen.
 */
import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { createButton } from './createButton'

test('what somebody made with an app fills in the form beside it', async ({ page }) => {
  await signIn(page)
  await page.goto('/boat7')
  const work = page.getByRole('article').filter({ hasText: 'My one picture of the day' })
  await press(work.getByRole('button', { name: say('Business_CreateTheSame_Action') }))
  const run = page.waitForRequest('**/images/generate')
  await press(createButton(page))
  // The raw body is searched, so it does not matter under which name the words are sent.
  expect((await run).postData()).toContain('a bathtub with a sail')
})
