/*
 * Follows results from the form that made them to the places that list them: the region under the
 * form, the column of tasks, and the dialog of earlier results. Accounts are given finished
 * results at sign-in where a test needs many, and runs are made through the form or the client
 * where the run itself matters. Several tests measure scroll positions or focus, so they wait for
 * lists to settle before they compare.
 */
import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { createButton } from './createButton'

/**
 * Shared by both requests below, which differ only in the words they describe the boat with.
 */
const BOAT = { appId: '1820000000000000014', versionId: '1830000000000000014', newDag: true, cnet: [] }
const WORDS = 'description_17357292000000001'

test('a result stands under its form, is sharpened there, and is one among the earlier ones', async ({
  page,
}) => {
  await signIn(page, { like: 'plus' })
  await page.goto('/boat7')
  await press(createButton(page))
  const result = page.getByRole('region', { name: say('Business_Result_Title') })
  const sharpen = result.getByRole('button', { name: say('ResultPage_Enhance_Button') })
  await press(sharpen)
  // Between the press and the loading text there may be a moment with neither change drawn.
  // Waiting for the button to go as well keeps that moment from passing as the end of the work.
  await expect(result.getByText(say('Business_ComingLoading_Text')).or(sharpen).first()).toBeHidden()
  await expect(result.getByRole('img', { name: 'Harbour in Blue' })).toBeVisible()
  await expect(result.getByLabel(say('ResultPage_Enhance_Tooltip'))).toBeVisible()

  await press(page.getByRole('main').getByRole('button', { name: say('Tasks_RecentPage_Title') }))
  const history = page.getByRole('dialog', { name: say('Tasks_RecentPage_Title') })
  // Sharpening must not leave a second picture beside the first in the history.
  await expect(history.getByRole('img', { name: 'Harbour in Blue' })).toHaveCount(1)
  await press(history.getByRole('button', { name: 'Harbour in Blue' }))
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
  // Escape goes to whatever has the focus, so the dialog must have it before the key is pressed.
  await expect(page.getByRole('dialog').last()).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeHidden()
})

test('the column of tasks opens beside the page, and each has a card with its way on', async ({ page }) => {
  const { client } = await signIn(page, { like: 'plus' })
  for (const value of ['a red boat', 'a paper boat'])
    await client.ask('POST /api/resources/v1/images/generate', {
      ...BOAT,
      description: [{ id: WORDS, value }],
    })
  await page.goto('/')
  const tasks = page.getByRole('complementary', { name: say('Tasks_RecentPage_Title') })
  await press(page.getByRole('banner').getByRole('button', { name: say('Tasks_RecentPage_Title') }))
  // From the title's button, Tab reaches the rows and shows a card for one task. Going back and
  // pressing Enter on the button shows both tasks as cards.
  await tasks.getByRole('button', { name: say('Tasks_RecentPage_Title') }).focus()
  await page.keyboard.press('Tab')
  await expect(tasks.getByRole('article')).toHaveCount(1)
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  await expect(tasks.getByRole('article')).toHaveCount(2)
  await expect(tasks.getByRole('button', { name: say('ResultPage_Enhance_Button') }).first()).toBeVisible()
  // The wheel turns whatever lies under the pointer, so the pointer has to leave the column first.
  // Scrolling there puts the cards away.
  await page.mouse.move(300, 500)
  await page.mouse.wheel(0, 200)
  await expect(tasks.getByRole('article')).toHaveCount(0)
})

test('whoever has read far down their tasks is still there in the panel, and beside a large result', async ({
  page,
}) => {
  await signIn(page, { like: 'plus', results: 60 })
  await page.goto('/')
  const tasks = page.getByRole('complementary', { name: say('Tasks_RecentPage_Title') })
  await press(page.getByRole('banner').getByRole('button', { name: say('Tasks_RecentPage_Title') }))
  const rows = tasks.locator('[data-id]')
  await expect(rows.first()).toBeVisible()
  // The later ones come while one reads.
  await expect(async () => {
    // Goes to the last row there is until row 24 exists: with 20 rows it scrolls to row 19, which
    // lets more come, and with 25 or more to row 24. The short waits below keep each round quick.
    await rows.nth(Math.min(24, (await rows.count()) - 1)).scrollIntoViewIfNeeded()
    await expect(rows.first()).not.toBeInViewport({ timeout: 200 })
    await expect(rows.nth(24)).toBeInViewport({ timeout: 200 })
  }).toPass()
  // The strip beside the large result is searched by this id, not by position, so the mark has to
  // be on the very task that was opened.
  const id = await rows.nth(24).getAttribute('data-id')
  await press(rows.nth(24).getByRole('button'))
  const strip = page.getByRole('dialog').getByRole('navigation')
  await expect(strip.locator(`[data-id="${id}"] [aria-current]`)).toBeInViewport()
  await page.keyboard.press('Escape')

  // Answers the id of the topmost row that reaches below 150 pixels from the window's top. With
  // rows ending at 90, 140 and 210, it is the third.
  const first = () =>
    rows.evaluateAll(all =>
      all.find(row => row.getBoundingClientRect().bottom > 150)?.getAttribute('data-id'),
    )
  // Read after the large result is closed and before the column changes its form. Ids are
  // compared, not offsets, since cards and rows need not be equally high.
  const left = await first()
  await press(tasks.getByRole('button', { name: say('Tasks_RecentPage_Title') }))
  await expect(tasks.getByRole('article').first()).toBeVisible()
  await expect.poll(first).toBe(left)
})

test('all earlier results of an app can be scrolled to, and one that was opened leads back to their button', async ({
  page,
}) => {
  await signIn(page, { like: 'plus', results: 40, app: 'boat7' })
  await page.goto('/boat7')
  const button = page.getByRole('main').getByRole('button', { name: say('Tasks_RecentPage_Title') })
  await press(button)
  const results = page.getByRole('dialog').getByRole('button', { name: 'Harbour in Blue' })
  const last = results.last()
  // The pointer has to be over the list, or the wheel would turn something else.
  await results.first().hover()
  // The locator for the last one is resolved anew each round, so it moves on as further results
  // load.
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(last).toBeInViewport({ timeout: 500 })
  }).toPass()
  await press(last)
  await expect(page.getByRole('dialog', { name: 'Harbour in Blue' })).toBeFocused()
  await page.keyboard.press('Escape')
  // One Escape has to close the result and the list behind it, and give the focus back to the
  // button that opened the list.
  await expect(button).toBeFocused()
  await press(button)
  await expect(last).toBeVisible()
  // Opened again, the list stands where it was left, not at its beginning.
  await expect(results.first()).not.toBeInViewport()
})

test('a film that somebody has made opens like a picture, and can be saved there', async ({ page }) => {
  await signIn(page, { like: 'plus', results: 1, app: 'star4' })
  await page.goto('/star4')
  await press(page.getByRole('main').getByRole('button', { name: say('Tasks_RecentPage_Title') }))
  await press(page.getByRole('dialog').getByRole('button', { name: 'Night Sky Over Your Town' }))
  const viewer = page.getByRole('dialog', { name: 'Night Sky Over Your Town' })
  // Listening starts before the press, as a download that began earlier would be missed.
  const download = page.waitForEvent('download')
  await press(viewer.getByRole('button', { name: say('Business_Download_Action') }))
  expect((await download).suggestedFilename()).toMatch(/mp4$/)
})
