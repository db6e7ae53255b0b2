import { expect, type Page, test } from '@playwright/test'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }
const APP = 'Harbour in Blue'

/** Of the app's page, when it lies on top. */
const heart = (page: Page, pressed: boolean) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: say('Business_Like_Action'), pressed })

/** The same app on its author's profile, one tap further. */
async function openProfile(page: Page) {
  await page.getByRole('button', { name: 'Inês Maré' }).tap()
  const card = page.getByRole('dialog').last().getByRole('article').filter({ hasText: APP })
  await expect(card).toBeVisible(SLOW)
  return (pressed: boolean) => card.getByRole('button', { name: say('Business_Like_Action'), pressed })
}

test('a heart that is given on one screen is filled on the others, and empty when it is taken back', async ({
  page,
}) => {
  await skipOnboarding(page)
  await page.goto('/')
  await expect(page.getByRole('button', { name: someCredits })).toBeVisible(SLOW)
  await page.getByText(APP).first().tap()
  await expect(heart(page, false)).toBeVisible(SLOW)

  const heartOfCard = await openProfile(page)
  await heartOfCard(false).tap()
  await page.goBack()
  await expect(heart(page, true)).toBeVisible()

  await heart(page, true).tap()
  await openProfile(page)
  await expect(heartOfCard(false)).toBeVisible()
})
