/*
 * Checks messages between two users who are online at once, and what is left of them when the
 * account changes. In the first test each action of one page has to show on the other without a
 * reload: a follow, a like, a comment and its answer. The number on the entrance is the thread
 * through both tests, as it rises with what arrives and falls with what was seen. Both pages share
 * the helpers, which take the page as their first argument.
 */
import { expect, type Page, test } from '@playwright/test'
import type { ListPage } from '#/foundation/api/records/common'
import type { Post } from '#/foundation/api/records/posts'
import { createAccount } from './createAccount'
import { press } from './press'
import { say } from './say'
import { enterAccount, openProfile, signIn } from './signIn'

const MESSAGES = say('Message_MessageList_Title')

// The tab of chats goes by the same name.
const entrance = (page: Page) =>
  page.locator('header').getByRole('button', { name: new RegExp(`^${MESSAGES}`) })
/**
 * The tab carries a dot while something is unread.
 */
const profileTab = (page: Page) => page.locator('[data-tab="profile"]')
/**
 * Screens open over one another as dialogs, so the last one in the document is the one on top.
 */
const dialog = (page: Page) => page.getByRole('dialog').last()
const message = (page: Page, text: string) => dialog(page).getByRole('article').filter({ hasText: text })

async function writeComment(page: Page, text: string) {
  await page.getByRole('textbox').last().fill(text)
  await press(page.getByRole('button', { name: say('Comment_Send') }))
}

test('what one does reaches the other at once, leads there, and counts once', async ({
  page,
  browser,
  baseURL,
}) => {
  const { userId, client } = await signIn(page, { posts: 1 })
  // The post made along with the account is looked up for its shortId, which the other user needs
  // to open it.
  const posts = await client.ask<ListPage<Post>>(`GET /api/resources/v1/posts/home?userId=${userId}`)
  await openProfile(page)
  await press(entrance(page))
  await expect(dialog(page)).toContainText(say('Message_Empty_Text'))

  // A message that comes while nothing is there shows by itself, and counts as read.
  const context = await browser.newContext({ baseURL, hasTouch: true, viewport: { width: 360, height: 760 } })
  // A context of its own keeps the cookies apart, so both users can be signed in at the same time.
  const other = await context.newPage()
  const { name } = await signIn(other)
  await other.goto(`/user/${userId}`)
  await press(other.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true }).first())
  // The last button of a message leads to what it is about, here the new follower's profile.
  await press(message(page, say('Message_HasStartedFollowingYou_Type')).getByRole('button').last())
  await expect(dialog(page).getByRole('heading', { name })).toBeVisible()
  await page.goBack()
  await page.goBack()
  // Given as a string the name must match in full, so this also says that no number follows it.
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)

  await other.goto(`/post/${posts.data.list[0].shortId}`)
  await press(other.locator('footer').getByRole('button').first())
  // The follow was read already, so the like alone is counted: 1, not 2.
  await expect(entrance(page)).toHaveAccessibleName(`${MESSAGES}: 1`)
  await expect(profileTab(page).locator('[class*="dot"]')).toBeVisible()
  await press(entrance(page))
  await press(message(page, say('Message_LikedYourPost_Type')).getByRole('button').last())
  await expect(page.getByRole('heading', { name: say('Comment_Title') })).toBeVisible()
  // Two steps back: from the comments to the messages, and from there to the profile with the
  // entrance.
  await page.goBack()
  await page.goBack()
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)
  await expect(profileTab(page).locator('[class*="dot"]')).toHaveCount(0)

  // A comment is found under its post, and its answer finds the way back.
  await press(other.getByRole('button', { name: say('Comment_Placeholder') }))
  await writeComment(other, 'Is that your aunt?')
  // The comment has to stand on the writer's page before the other side looks for its message.
  await expect(other.getByRole('article').filter({ hasText: 'Is that your aunt?' })).toBeVisible()
  await press(entrance(page))
  await press(message(page, 'Is that your aunt?').getByRole('button').last())
  // The message quotes the same words and may still lie underneath, so the last match is the
  // comment itself.
  const comment = page.getByRole('article').filter({ hasText: 'Is that your aunt?' }).last()
  await press(comment.getByRole('button', { name: say('Comment_Reply_Action') }).first())
  await writeComment(page, 'My uncle.')
  await other.goto('/message')
  await press(other.getByRole('article').filter({ hasText: 'My uncle.' }).getByRole('button').last())
  await expect(dialog(other).getByText('My uncle.')).toBeVisible()
})

test('whoever signs in next sees nothing of a hundred unread messages', async ({ page }) => {
  const { userId, client } = await signIn(page)
  await openProfile(page)
  // The messages are made by the server in one request, since 120 single actions would take far
  // too long.
  await client.ask('POST /platform/crowd', { messages: 120, user: userId })
  await expect(entrance(page)).toHaveAccessibleName(`${MESSAGES}: 120`)
  await press(entrance(page))
  await expect(dialog(page).getByRole('article').first()).toBeVisible()
  // What is on the screen for a moment counts as read.
  await page.waitForResponse('**/message/read')
  await page.goBack()
  // Matches 100 to 119, so between 1 and 20 of the 120 messages may have counted as read. How many
  // fit on the screen is left open: with 8 seen, the name ends in 112.
  await expect(entrance(page)).toHaveAccessibleName(/: 1[01]\d$/)

  await press(page.getByRole('button', { name: say('Commercial_PlanB_UseInfo_Balance_Setting') }))
  await press(dialog(page).getByRole('button', { name: say('SignUp_Switch_Account') }))
  const next = await createAccount()
  // The account is switched within the running page, so anything the page still remembers of the
  // first user would show below.
  await enterAccount(page, next)
  await expect(page.getByRole('heading', { name: next.name })).toBeVisible()
  // Over a hundred messages were still unread a moment ago, and none of them may be counted for
  // the new user.
  await expect(entrance(page)).toHaveAccessibleName(MESSAGES)
  await press(entrance(page))
  await expect(dialog(page)).toContainText(say('Message_Empty_Text'))
})
