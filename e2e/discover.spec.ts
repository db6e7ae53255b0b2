import { expect, test } from '@playwright/test'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }

test('what is liked waits among the favorites, and a look at it is all that it asks for', async ({
  page,
}) => {
  await skipOnboarding(page)
  await page.goto('/')
  await page.getByRole('button', { name: say('Tab_Discover_Action') }).tap(SLOW)
  const tab = (name: string) => page.getByRole('tab', { name })
  const panel = (name: string) => page.getByRole('tabpanel', { name })
  const favorites = say('Discover_Like_Tab')

  const card = panel(say('Discover_Explore_Tab')).getByRole('article').first()
  const name = await card.getByRole('heading').innerText(SLOW)
  await card.getByRole('button', { name: say('Business_Like_Action') }).tap()
  await expect(page.getByText(say('Common_Like_Tab_Guide'))).toBeVisible()

  await tab(favorites).tap()
  await expect(page.getByText(say('Common_Like_Tab_Guide'))).toBeHidden()
  await expect(panel(favorites).getByRole('article')).toHaveCount(1, SLOW)
  await expect(panel(favorites).getByRole('article')).toContainText(name)
  await expect(page).toHaveURL(/\/like$/)

  await page.reload()
  await expect(panel(favorites).getByRole('article')).toContainText(name, SLOW)
})

test('visitors are asked who they are before a list of their own opens', async ({ page, baseURL }) => {
  await page.goto(String(baseURL).replace('app.localhost', 'localhost'))
  await page.getByRole('button', { name: say('Tab_Discover_Action') }).tap(SLOW)
  await page.getByRole('tab', { name: say('Discover_Following_Tab') }).tap(SLOW)
  await expect(page.getByRole('dialog')).toBeVisible(SLOW)
  await page.goBack()
  await expect(page.getByRole('tab', { name: say('Discover_Explore_Tab'), selected: true })).toBeVisible()
})

test('whoever is followed brings their apps along', async ({ page }) => {
  await skipOnboarding(page)
  await page.goto('/follow')
  const following = page.getByRole('tabpanel', { name: say('Discover_Following_Tab') })
  await following.getByRole('button', { name: say('Discover_Likes_Empty_ButtonText') }).tap(SLOW)

  const author = page.getByRole('article').first().getByRole('button').first()
  const name = await author.innerText(SLOW)
  await author.tap()
  const profile = page.getByRole('dialog').last()
  await profile
    .getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })
    .first()
    .tap(SLOW)
  await page.goBack()

  await page.getByRole('tab', { name: say('Discover_Following_Tab') }).tap()
  await expect(following.getByRole('article').first()).toContainText(name, SLOW)
})
