/*
 * Checks that a like shows the same state on two screens that are open on top of each other: the
 * page of an app and its card on the author's profile. The heart is set on the upper screen and
 * seen on the lower, then taken back on the lower and seen on the upper. Neither step reloads, so
 * the state has to travel within the running page.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'

const APP = 'Harbour in Blue'

/** Of the app's page, when it lies on top. */
const heart = (page: Page, pressed: boolean) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: say('Business_Like_Action'), pressed })

/** The same app on its author's profile, one tap further. */
async function openProfile(page: Page) {
  await press(page.getByRole('link', { name: 'Inês Maré' }))
  const card = page.getByRole('dialog').last().getByRole('article').filter({ hasText: APP })
  await expect(card).toBeVisible()
  // The caller chooses the state. A heart is found only if it has that state, so pressing
  // heartOfCard(false) also proves that it was empty.
  return (pressed: boolean) => card.getByRole('button', { name: say('Business_Like_Action'), pressed })
}

test('a heart that is given on one screen is filled on the others, and empty when it is taken back', async ({
  page,
}) => {
  await skipOnboarding(page)
  await page.goto('/')
  // The credits show that the start is through, before the first tap.
  await expect(page.getByRole('button', { name: someCredits })).toBeVisible()
  await press(page.getByText(APP).first())
  await expect(heart(page, false)).toBeVisible()

  const heartOfCard = await openProfile(page)
  await press(heartOfCard(false))
  await page.goBack()
  await expect(heart(page, true)).toBeVisible()

  await press(heart(page, true))
  // The profile is opened a second time because going back has closed it.
  await openProfile(page)
  await expect(heartOfCard(false)).toBeVisible()
})
