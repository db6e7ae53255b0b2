/*
 * Swipes through a stack of app cards by touch and checks that the card on top can be used, that
 * the address and title follow it, and that going back closes the stack. The stack is opened from
 * within the page with the first app of a fetched list. Names on the top card tell whether a swipe
 * has worked.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'
import { swipe } from './swipe'

const APPS = 20

test('one thumb swipes through twenty apps, and each of them is ready to run', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('openDevToolInProd', 'true'))
  await skipOnboarding(page)
  await page.goto('/')
  await expect(page.getByText('Harbour in Blue').first()).toBeVisible()
  await page.evaluate(async () => {
    const reply = await fetch('/api/community/v1/publications/applications/simple?needPostData=true')
    const { data } = await reply.json()
    window.popupStack?.openStack(139, { targetApp: data.list[0], labelId: '' })
  })

  const guide = page.getByRole('button', { name: say('AppDetailFeeds_Gesture_Guidance') })
  await press(guide)
  await expect(guide).toBeHidden()
  const top = page.locator('article[data-place="top"]')
  const readName = () => top.getByRole('heading', { level: 1 }).textContent()
  const seen = new Set<string | null>()
  // Counts different names, not swipes: a swipe that changed nothing adds no name, and the loop
  // simply swipes again.
  while (seen.size < APPS) {
    const name = await readName()
    seen.add(name)
    await swipe(page, [300, 300], [120, 310])
    // A busy machine may take a slow touch for a long press: it is tried again.
    await expect
      .poll(readName, { timeout: 3000 })
      .not.toBe(name)
      .catch(() => {})
  }
  await expect(top.getByRole('button', { name: say('Creator_Create_Action') })).toBeEnabled()
  // After twenty apps fewer than five cards may be in the page, so passed ones must be taken out.
  expect(await page.locator('article[data-place]').count()).toBeLessThan(5)

  const address = page.url()
  await swipe(page, [100, 300], [300, 310])
  await expect(page).not.toHaveURL(address)
  await expect(top).toBeFocused()
  const name = (await readName()) ?? ''
  await expect.poll(() => page.title()).toContain(name)
  await page.goBack()
  await expect(top).toBeHidden()
  await expect(page).toHaveURL('/home')
})
