import { type Browser, expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { enterAccount, signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const GRETA = '1810000000000000109'
const GRETAS_POST = 'nr3h3'
const MESSAGES = say('Message_MessageList_Title')

// The tab of chats goes by the same name.
const entrance = (page: Page) =>
  page.locator('header').getByRole('button', { name: new RegExp(`^${MESSAGES}`) })
const profileTab = (page: Page) => page.locator('[data-tab="profile"]')
const dialog = (page: Page) => page.getByRole('dialog').last()
const message = (page: Page, text: string) => dialog(page).getByRole('article').filter({ hasText: text })

async function openAs(browser: Browser, baseURL: string | undefined, email: string): Promise<Page> {
  const context = await browser.newContext({ baseURL, hasTouch: true, viewport: { width: 360, height: 760 } })
  const page = await context.newPage()
  await signIn(page, email)
  return page
}

async function writeComment(page: Page, text: string) {
  await page.getByRole('textbox').last().fill(text)
  await page.getByRole('button', { name: say('Comment_Send') }).tap()
}

test('what one does reaches the other at once, leads there, and counts once', async ({
  page,
  browser,
  baseURL,
}) => {
  test.slow()
  await signIn(page, 'pro@example.com')
  await entrance(page).tap()
  await expect(dialog(page)).toContainText(say('Message_Empty_Text'), SLOW)

  // A message that comes while one looks is announced, and read when it was on the screen.
  const other = await openAs(browser, baseURL, 'basic@example.com')
  await other.goto(`/user/${GRETA}`)
  await other
    .getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })
    .first()
    .tap(SLOW)
  await page.getByRole('button', { name: say('Message_NewMessage_Singular') }).tap()
  await message(page, say('Message_HasStartedFollowingYou_Type')).getByRole('button').last().tap()
  await expect(dialog(page).getByRole('heading', { name: 'Bo Plainsong' })).toBeVisible(SLOW)
  await page.goBack()
  await page.goBack()
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)

  await other.goto(`/post/${GRETAS_POST}`)
  await other.locator('footer').getByRole('button').first().tap(SLOW)
  await expect(entrance(page)).toHaveAccessibleName(`${MESSAGES}: 1`)
  await expect(profileTab(page).locator('[class*="dot"]')).toBeVisible()
  await entrance(page).tap()
  await message(page, say('Message_LikedYourPost_Type')).getByRole('button').last().tap()
  await expect(page.getByRole('heading', { name: say('Comment_Title') })).toBeVisible(SLOW)
  await page.goBack()
  await page.goBack()
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)
  await expect(profileTab(page).locator('[class*="dot"]')).toHaveCount(0)

  // A comment is found under its post, and its answer finds the way back.
  await other.getByRole('button', { name: say('Comment_Placeholder') }).tap()
  await writeComment(other, 'Is that your aunt?')
  await expect(other.getByRole('article').filter({ hasText: 'Is that your aunt?' })).toBeVisible()
  await entrance(page).tap()
  await message(page, 'Is that your aunt?').getByRole('button').last().tap()
  const comment = page.getByRole('article').filter({ hasText: 'Is that your aunt?' }).last()
  await comment
    .getByRole('button', { name: say('Comment_Reply_Action') })
    .first()
    .tap(SLOW)
  await writeComment(page, 'My uncle.')
  await other.goto('/message')
  await other.getByRole('article').filter({ hasText: 'My uncle.' }).getByRole('button').last().tap(SLOW)
  await expect(dialog(other).getByText('My uncle.')).toBeVisible(SLOW)
})

test('whoever signs in next sees nothing of a hundred unread messages', async ({ page }) => {
  test.slow()
  await signIn(page, 'lite@example.com')
  await page.evaluate(() => {
    const body = JSON.stringify({ messages: 120, user: 'lite@example.com' })
    return fetch('/platform/crowd', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
  })
  await expect(entrance(page)).toHaveAccessibleName(`${MESSAGES}: 120`)
  await entrance(page).tap()
  await expect(dialog(page).getByRole('article').first()).toBeVisible(SLOW)
  // What is on the screen for a moment counts as read.
  await page.waitForResponse('**/message/read')
  await page.goBack()
  await expect(entrance(page)).toHaveAccessibleName(/: 1[01]\d$/)

  await page.getByRole('button', { name: say('Commercial_PlanB_UseInfo_Balance_Setting') }).tap()
  await dialog(page)
    .getByRole('button', { name: say('SignUp_Switch_Account') })
    .tap()
  await enterAccount(page, 'limited@example.com')
  await expect(page.getByRole('heading', { name: 'Sam Threedays' })).toBeVisible(SLOW)
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)
  await entrance(page).tap()
  await expect(dialog(page)).toContainText(say('Message_Empty_Text'), SLOW)
})
