import { expect, type Page, test } from '@playwright/test'
import { say } from './say'

const SLOW = { timeout: 30_000 }
const collect = (page: Page) => page.getByRole('button', { name: say('Checkin_V3_Checkin_Button') })
const credits = (page: Page, count: number) =>
  page.getByRole('button', { name: `${say('CreditPlan_Totalcredit_Text')}: ${count}` })

test('the credits of the day fly into the balance, and the credits page says where all came from', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
  })
  await page.goto('/')
  await collect(page).tap(SLOW)
  await expect(collect(page)).toBeHidden()
  await expect(credits(page, 12)).toContainText('+2')
  await expect(credits(page, 12)).toHaveText('12', SLOW)

  await credits(page, 12).tap()
  const history = page.getByRole('dialog').last()
  await expect(history.getByText(say('CreditsReward_DailyLogin_Item2')).last()).toBeVisible(SLOW)
  await expect(history.getByText(say('CreditsReward_NewUser_Item1'))).toBeVisible()
  await page.reload()
  await expect(credits(page, 12)).toHaveText('12', SLOW)
  await expect(collect(page)).toBeHidden()
})
