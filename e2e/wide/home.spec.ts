/*
 * The home page is used as a visitor would use it: by its two walls, by keys alone, through a
 * ranking that fails once, and by running the app on show. The tests do not depend on each other,
 * and only the last one signs in. They mostly check what remains after leaving and coming back,
 * such as the address, the chosen label, the focus and the panel.
 */
import { expect, test } from '@playwright/test'
import { orderFault } from '../orderFault'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

const PETS = '2005'
const PET_APP = 'Two Pets, One Sofa'

test('each wall of the home page keeps its place while one looks at the other', async ({ page }) => {
  await page.goto('/')
  await press(page.getByRole('button', { name: 'Pets', exact: true }))
  await expect(page).toHaveURL(`/?labelId=${PETS}`)
  await expect(page.getByRole('heading', { name: PET_APP })).toBeVisible()

  await press(page.getByRole('link', { name: say('Tab_Collection_Action') }))
  await expect(page).toHaveURL('/collection')
  const row = page.getByRole('heading', { name: 'One Press and a Cup of Tea' })
  await press(page.getByRole('link', { name: say('Collections_SeeAll_Action'), exact: true }).first())
  // The level keeps other headings of the dialog out of the count.
  await expect(page.getByRole('dialog').getByRole('heading', { level: 3 })).toHaveCount(10)
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(row).toBeVisible()

  await press(page.getByRole('navigation').getByRole('link', { name: say('Tab_App_Action') }))
  // The link to the first wall must bring back the label chosen earlier, and the address carries
  // it, so that the reload below finds it again.
  await expect(page).toHaveURL(`/?labelId=${PETS}`)
  await expect(page.getByRole('heading', { name: PET_APP })).toBeVisible()
  await page.reload()
  await expect(page.getByRole('heading', { name: PET_APP })).toBeVisible()
})

test('the keys alone lead from a card to its app, and back to the card', async ({ page }) => {
  await page.goto('/')
  const card = page.getByRole('article').first()
  await card.getByRole('link').first().focus()
  // Tab goes from the card's link to its share button, and Shift+Tab returns to the link. Enter
  // would act on the button if that way back were missing.
  await page.keyboard.press('Tab')
  await expect(card.getByRole('button', { name: say('Business_ShareThisApp_Tooltip') })).toBeFocused()
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  // The home page has a heading, too.
  await expect(page).not.toHaveURL('/')
  await expect(page.getByRole('heading', { level: 1 }).last()).toBeVisible()
  await page.keyboard.press('Escape')
  // Closing the app must give the focus back to the link it was opened from, or somebody without a
  // mouse would have to start over.
  await expect(card.getByRole('link').first()).toBeFocused()
})

test('a ranking that did not load comes with the next try', async ({ page }) => {
  await page.goto('/')
  const creators = page.getByRole('button', { name: say('Leaderboard_Builders_Tab') })
  await expect(creators).toBeVisible()
  // The fault is ordered after the page has loaded and before the tab is pressed. It holds for one
  // request, so the first try fails and the second gets through.
  await orderFault(page, { path: '/rank-table', code: 500001, times: 1 })
  await press(creators)
  await press(page.getByRole('button', { name: say('Chatbot_Message_Try_Again') }))
  await expect(page.getByRole('link', { name: 'Hana Sori' }).first()).toBeVisible()
})

test('the app on show runs from the home page, and leads to its own', async ({ page }) => {
  await signIn(page)
  await page.goto('/')
  // The panel is found by its heading of level 2. The app's own page has the same name at level 1,
  // which is how the two are told apart below.
  const panel = page
    .locator('section')
    .filter({ has: page.getByRole('heading', { level: 2, name: 'Harbour in Blue' }) })
  const run = page.waitForResponse('**/images/generate')
  await press(panel.getByRole('button', { name: say('Creator_Create_Action') }))
  expect((await (await run).json()).code).toBe(0)
  await expect(page.getByRole('heading', { level: 1, name: 'Harbour in Blue' })).toBeVisible()
  await expect(page.getByRole('region', { name: say('Business_Result_Title') })).toBeVisible()
  await page.goBack()
  await expect(panel).toBeVisible()
})
