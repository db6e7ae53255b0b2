/*
 * Runs an app from the home page to a second result without a pointer, and checks where the focus
 * goes on the way. tabTo is the means of moving: it goes forward through the controls as a person
 * would, so a control that can't be reached or a place that traps the focus fails the test.
 * Dialogs have to take the focus when they open, and the share sheet has to give it back when it
 * closes.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

/** More than any screen has controls. */
const MANY = 60

/** Presses Tab until the control has the focus: nothing on the way may hold it. */
async function tabTo(page: Page, control: Locator) {
  // Tab comes before the comparison, so a control that already has the focus is left first and has
  // to be reached again.
  for (let press = 0; press < MANY; press++) {
    await page.keyboard.press('Tab')
    if (await control.evaluate(element => element === document.activeElement)) return
  }
  // After 60 presses without success this assertion fails and names the control that was missed.
  await expect(control).toBeFocused()
}

test('an app is opened, filled in, run and shared by keyboard alone', async ({ page }) => {
  await skipOnboarding(page)
  await page.goto('/')
  const card = page.getByRole('link', { name: 'Harbour in Blue' }).first()
  await expect(card).toBeVisible()
  await tabTo(page, card)
  await page.keyboard.press('Enter')

  const top = page.getByRole('dialog').last()
  // The tabbing below starts from the dialog, so the focus must have moved there first.
  await expect(top).toBeFocused()
  await expect(page).toHaveTitle(/^Harbour in Blue/)
  await tabTo(page, top.getByRole('textbox', { name: 'What lies in the harbour?' }))
  await page.keyboard.type('a red boat')
  await page.keyboard.press('Enter')
  await tabTo(page, top.getByRole('button', { name: say('Creator_Create_Action') }))
  await page.keyboard.press('Enter')

  const share = page.getByRole('button', { name: say('Business_Share_Action') }).last()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
  await tabTo(page, share)
  await page.keyboard.press('Enter')
  const sheet = page.getByRole('dialog', { name: say('Business_Share_Action') })
  await expect(sheet).toBeFocused()
  const close = sheet.getByRole('button', { name: say('Common_Close_Action') })
  await tabTo(page, close)
  // The second call goes all the way round: from the close button through the sheet and back to
  // it.
  await tabTo(page, close)
  await page.keyboard.press('Escape')
  await expect(sheet).toBeHidden()
  // The focus must return to the button that opened the sheet, or keyboard users would lose their
  // place.
  await expect(share).toBeFocused()

  // The button that leads to the next run goes as soon as that begins.
  await tabTo(page, top.getByRole('button', { name: say('ResultPage_Recreate_short_Button') }))
  await page.keyboard.press('Enter')
  await tabTo(page, top.getByRole('button', { name: say('Creator_Create_Action') }))
  await page.keyboard.press('Enter')
  // With its button gone the focus would have nowhere to stay, so the result has to take it.
  await expect(page.getByRole('dialog', { name: say('Business_Result_Title') })).toBeFocused()
})
