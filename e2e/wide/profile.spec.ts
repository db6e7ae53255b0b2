/*
 * Checks profiles from three sides: what a visitor's history holds after moving through one, who
 * may see and delete drafts, and how figures recover from a failed load. Each test signs in
 * afresh.
 */
import { expect, test } from '@playwright/test'
import { orderFault } from '../orderFault'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

/**
 * A string, because nineteen digits are more than a number holds exactly.
 */
const HANA = '1810000000000000010'

test('a profile leads from posts to filtered apps, stays there after a reload, and Back leaves it', async ({
  page,
}) => {
  await signIn(page)
  // Gives Back a place to land on at the end.
  await page.goto('/')
  await page.goto(`/user/${HANA}/image`)
  await expect(page).toHaveURL(new RegExp(`/user/${HANA}/post$`))
  const profile = page.locator('main:visible')
  await expect(profile.getByRole('heading', { name: 'Hana Sori' })).toBeVisible()
  await profile.getByRole('link', { name: say('Profile_Apps_Tabs'), exact: true }).click()
  await profile.getByRole('searchbox').fill('four-panel')
  await page.keyboard.press('Enter')
  await expect(profile.getByRole('article')).toHaveCount(1)
  await page.reload()
  await expect(profile.getByRole('searchbox')).toHaveValue('four-panel')
  await expect(profile.getByRole('article')).toHaveCount(1)
  // The change of address, the tab, the search and the reload must leave no step of their own,
  // since one Back has to reach the start page.
  await page.goBack()
  await expect(page).toHaveURL(/\/$/)
})

test('drafts are their owner’s: opened, deleted one by one, and closed to others', async ({
  page,
  browser,
}) => {
  const { userId } = await signIn(page, { results: 3 })
  await page.goto(`/user/${userId}`)
  const profile = page.locator('main:visible')
  await profile.getByRole('link', { name: say('Profile_Drafts_Action'), exact: true }).click()
  const address = new RegExp(`/user/${userId}/drafts$`)
  await expect(page).toHaveURL(address)
  const more = profile.getByRole('button', { name: say('Business_More_Action') })
  await expect(more).toHaveCount(3)
  await more.first().focus()
  await page.keyboard.press('Enter')
  await page.getByRole('menuitem', { name: say('Profile_AppCard_Delete_HoverAct') }).click()
  await page.getByRole('button', { name: say('Common_Delete_Action'), exact: true }).click()
  await expect(more).toHaveCount(2)
  // The question's place may just be leaving the history, and the browser then gives up the reload.
  await expect(() => page.reload({ timeout: 10_000 })).toPass()
  await expect(more).toHaveCount(2)

  // A page opened from the browser has its own cookies, so this visitor is not signed in. The
  // origin is passed on so that the short addresses below resolve.
  const visitor = await browser.newPage({ baseURL: new URL(page.url()).origin })
  await visitor.goto(`/user/${userId}/drafts`)
  await expect(visitor).toHaveURL(new RegExp(`/user/${userId}/post$`))
  await visitor.close()
})

test('figures that did not load come with the next try', async ({ page }) => {
  await signIn(page)
  await page.goto('/')
  // Ordered before the profile opens, and for one request only: the first load of the figures
  // fails, and the button's second try gets through.
  await orderFault(page, { path: '/user-banner', code: 500001, times: 1 })
  await page.goto(`/user/${HANA}/post`)
  await press(page.getByRole('button', { name: say('Chatbot_Message_Try_Again') }))
  await expect(page.getByRole('definition').last()).toHaveText(/\d/)
})
