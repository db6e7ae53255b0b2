import { expect, test } from '@playwright/test'
import { say } from '../say'
import { signIn } from '../signIn'

const HANA = '1810000000000000010'

test('a profile leads from posts to filtered apps, stays there after a reload, and Back leaves it', async ({
  page,
}) => {
  await signIn(page)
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
  await page.goBack()
  await expect(page).toHaveURL(/\/$/)
})
