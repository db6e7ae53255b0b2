/*
 * Collects the credits of the day and checks the balance, its history and both again after a
 * reload. The balance is part of the button's name, so finding credits(page, 12) already proves
 * the count.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'

const collect = (page: Page) => page.getByRole('button', { name: say('Checkin_V3_Checkin_Button') })
const credits = (page: Page, count: number) =>
  page.getByRole('button', { name: `${say('CreditPlan_Totalcredit_Text')}: ${count}` })

test('the credits of the day fly into the balance, and the credits page says where all came from', async ({
  page,
}) => {
  // Runs before the page's own scripts at each load, so the state is there when they first read
  // it.
  await page.addInitScript(() => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
  })
  await page.goto('/')
  await press(collect(page))
  await expect(collect(page)).toBeHidden()
  // The gain shows inside the button for a moment. The next line needs the exact text and so waits
  // until "+2" has gone.
  await expect(credits(page, 12)).toContainText('+2')
  await expect(credits(page, 12)).toHaveText('12')

  await press(credits(page, 12))
  const history = page.getByRole('dialog').last()
  await expect(history.getByText(say('CreditsReward_DailyLogin_Item2')).last()).toBeVisible()
  await expect(history.getByText(say('CreditsReward_NewUser_Item1'))).toBeVisible()
  // A new load must bring the same balance and not offer the day's credits again.
  await page.reload()
  await expect(credits(page, 12)).toHaveText('12')
  await expect(collect(page)).toBeHidden()
})
