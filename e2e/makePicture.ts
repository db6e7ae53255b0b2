import { expect, type Page } from '@playwright/test'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'

export const APP = 'Harbour in Blue'

/** A user who has seen all guides runs the app with one text field and waits for the result. */
export async function makePicture(page: Page) {
  await skipOnboarding(page)
  await page.addInitScript(() => localStorage.setItem('isTaskGestureGuidance', 'true'))
  await page.goto('/')
  await expect(page.getByRole('button', { name: someCredits })).toBeVisible()
  await page.getByText(APP).first().click()
  const app = page.getByRole('dialog')
  await app.getByRole('button', { name: 'a red boat' }).click()
  await app.getByRole('button', { name: say('Creator_Create_Action') }).click()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
}
