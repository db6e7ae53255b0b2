/*
 * Follows one comment from its first draft to its deletion, in the sheet that opens over an app's
 * page. The single test is one story whose steps build on each other: a refused send keeps the
 * words, a fresh load brings them back, the next send goes through, a second user answers from a
 * browser context of their own, and the deletion takes both away. The helpers take the page as an
 * argument, so they serve either user.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { orderFault } from './orderFault'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

/**
 * The tags are part of the words: if they were rendered as markup, the text would read "It has two
 * masts" and the comparisons below would fail.
 */
const WORDS = 'It has <b>two</b> masts'

const sheet = (page: Page) => page.getByRole('dialog', { name: say('Comment_Title') })
const field = (page: Page, name = say('Comment_Placeholder')) => page.getByRole('textbox', { name })
const send = (page: Page) => press(page.getByRole('button', { name: say('Comment_Send') }))

/**
 * Holds a finger on the target until the menu with the copy action appears. The touch goes through
 * the DevTools protocol, which ties this helper to Chromium, because Playwright's own touchscreen
 * offers a tap but no hold.
 */
async function pressLong(page: Page, target: Locator) {
  // The sheet may still be rising.
  await press(target, { trial: true })
  // The point lies 9 pixels inside the top left corner: a box at 40, 300 is touched at 49, 309.
  const { x, y } = (await target.boundingBox()) ?? { x: 0, y: 0 }
  const finger = await page.context().newCDPSession(page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 9, y: y + 9 }] })
  await page.getByRole('button', { name: say('Common_Copy_Action') }).waitFor()
  // The finger leaves after the menu has come, so no holding time is fixed here. A touchEnd must
  // carry an empty list of points.
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

/** Opens the comments of an app that has none yet. */
async function openComments(page: Page) {
  // A full load drops what the page held in memory, so the second call shows that the draft was
  // stored.
  await page.goto('/rain6')
  await press(page.getByRole('button', { name: say('Comment_Title') }))
  await expect(sheet(page)).toBeVisible()
}

test('words are kept until they stand, and others can answer them', async ({ page, browser, baseURL }) => {
  await skipOnboarding(page)
  await openComments(page)
  await press(page.getByRole('button', { name: say('Comment_Empty_Btn_Text') }))
  await expect(field(page)).toBeFocused()
  await page.keyboard.type(WORDS)

  // A refused comment stays in the editor.
  await orderFault(page, { path: 'comment/create', code: 20001, msg: 'Not today' })
  await send(page)
  await expect(page.getByText('Not today')).toBeVisible()
  await expect(field(page)).toHaveText(WORDS)

  // It outlives the page.
  await openComments(page)
  await press(page.getByRole('button', { name: say('Comment_Placeholder') }))
  await expect(field(page)).toHaveText(WORDS)
  await press(page.getByRole('button', { name: say('Comment_Stickers_Label') }))
  await press(page.getByRole('button', { name: 'proud' }))
  await send(page)
  await expect(field(page)).toBeHidden()
  // This locator is evaluated anew at each use, so it still finds the comment after the sheet was
  // closed and opened again.
  const comment = sheet(page).getByRole('article').filter({ hasText: WORDS })
  await expect(comment.getByAltText('[proud-A]')).toBeVisible()
  await expect(sheet(page)).toContainText('· 1')

  // Somebody else answers.
  const context = await browser.newContext({ baseURL })
  const other = await context.newPage()
  await skipOnboarding(other)
  await openComments(other)
  await other
    .getByRole('button', { name: say('Comment_Reply_Action') })
    .first()
    .click()
  await other
    .getByRole('textbox', { name: new RegExp(`^${say('Comment_Reply_Action')}`) })
    .fill('Three, if you count the flag')
  await other.getByRole('button', { name: say('Comment_Send') }).click()
  await expect(sheet(other).getByText('Three, if you count the flag')).toBeVisible()
  await context.close()

  // A comment takes its answers along, and the app's page counts with the sheet.
  await press(page.getByRole('button', { name: say('Common_Close_Action') }))
  // The sheet was open before the answer was written, so it is opened anew to show it.
  await press(page.getByRole('button', { name: say('Comment_Title') }))
  await expect(sheet(page).getByText('Three, if you count the flag')).toBeVisible()
  await pressLong(page, comment.getByText(WORDS))
  await press(page.getByRole('button', { name: say('Common_Delete_Action') }))
  const question = page.getByRole('dialog', { name: say('Delete_Comment_Popup_Title') })
  await press(question.getByRole('button', { name: say('PostDetails_More_DeletePopup_Delete_Button') }))
  await expect(sheet(page)).toContainText(say('Comment_Empty_Text'))
  await press(page.getByRole('button', { name: say('Common_Close_Action') }))
  await expect(page.getByRole('button', { name: say('Comment_Title') })).toContainText('0')
})
