import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }

const credits = (page: Page, count: number) =>
  page.getByRole('button', { name: `${say('CreditPlan_Totalcredit_Text')}: ${count}` })
const button = (page: Page, text: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: say(text), exact: true }).last()

/** Somebody without credits wants a picture. */
async function runWithoutCredits(page: Page) {
  await signIn(page, 'empty@example.com')
  await page.goto('/')
  await page.getByText('Harbour in Blue').first().tap()
  await page.getByRole('dialog').getByRole('button', { name: 'a red boat' }).tap()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: say('Creator_Create_Action') })
    .tap()
}

test('who has run out of credits buys a few, pays what the button says, and gets the picture', async ({
  page,
}) => {
  await runWithoutCredits(page)
  await button(page, 'CreditPack_Little_Title').tap(SLOW)
  const pack = page.getByRole('button', { name: '30 $1.99', pressed: true })
  await expect(pack).toBeVisible(SLOW)

  await button(page, 'CreditPack_AddCredits_Button').tap()
  const store = page.getByRole('dialog', { name: 'Store' })
  await expect(store).toContainText('$1.99')
  await store.getByRole('button', { name: 'Close' }).tap()
  await expect(page.getByText(say('Commercial_Googleplaybilling_Canceled'))).toBeVisible()

  await button(page, 'CreditPack_AddCredits_Button').tap()
  await store.getByRole('button', { name: 'Pay', exact: true }).tap()
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible(SLOW)
  await page.goto('/')
  await expect(credits(page, 29)).toBeVisible(SLOW)
})
