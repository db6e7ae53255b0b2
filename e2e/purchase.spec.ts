/*
 * Buys credits in the middle of a run that an account with none has started. The store is first
 * closed and then paid, and the picture must follow without another request for it.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

/**
 * Finds the button by the total in its label, so a wrong number means no match.
 */
const credits = (page: Page, count: number) =>
  page.getByRole('button', { name: `${say('CreditPlan_Totalcredit_Text')}: ${count}` })
const button = (page: Page, text: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: say(text), exact: true }).last()

/** Somebody without credits wants a picture. */
async function runWithoutCredits(page: Page) {
  await signIn(page, { credits: 0 })
  await page.goto('/')
  await press(page.getByText('Harbour in Blue').first())
  await press(page.getByRole('dialog').getByRole('button', { name: 'a red boat' }))
  await press(page.getByRole('dialog').getByRole('button', { name: say('Creator_Create_Action') }))
}

test('who has run out of credits buys a few, pays what the button says, and gets the picture', async ({
  page,
}) => {
  await runWithoutCredits(page)
  await press(button(page, 'CreditPack_Little_Title'))
  const pack = page.getByRole('button', { name: '30 $1.99', pressed: true })
  await expect(pack).toBeVisible()

  await press(button(page, 'CreditPack_AddCredits_Button'))
  const store = page.getByRole('dialog', { name: 'Store' })
  await expect(store).toContainText('$1.99')
  // Cancelling must leave the offer open, as the same button is pressed again right after.
  await press(store.getByRole('button', { name: 'Close' }))
  await expect(page.getByText(say('Commercial_Googleplaybilling_Canceled'))).toBeVisible()

  await press(button(page, 'CreditPack_AddCredits_Button'))
  await press(store.getByRole('button', { name: 'Pay', exact: true }))
  // Nobody presses Create a second time: the run that was held up goes on after the payment.
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
  await page.goto('/')
  // The account began with 0, bought 30 and spent 1 on the picture, which leaves 29.
  await expect(credits(page, 29)).toBeVisible()
})
