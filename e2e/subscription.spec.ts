/*
 * Follows plans on the host of the browser instead of that of the app, first as a visitor who
 * can't buy and then as a member who leaves. The member's plan is not bought on the page: the
 * client that signIn returns orders and pays for it, and the purchase page is opened afterwards to
 * show the outcome.
 */
import { type Browser, expect, test } from '@playwright/test'
import type { OrderReply } from '#/foundation/api/records/plans'
import type { TextKey } from '#/foundation/i18n/i18n'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

const WEEKLY_PLAN = { productId: '411', priceId: '4018' }

/** The journeys start in the app; here somebody comes with a browser. */
const openBrowserPage = (browser: Browser, baseURL = '') =>
  browser.newPage({ baseURL: baseURL.replace('app.', '') })

/**
 * 'Renews on {date}' would give the pattern ^Renews on, whatever date follows. The text is not
 * escaped, so its beginning must hold no signs with a meaning in patterns.
 */
const begins = (key: TextKey) => new RegExp(`^${say(key).split('{')[0]}`)

test('who chooses a plan in a browser learns where plans are sold', async ({ browser, baseURL }) => {
  const page = await openBrowserPage(browser, baseURL)
  await page.goto('/purchase')
  await press(page.getByRole('button', { name: say('Build_App_Form_Tag') }).first())
  const notice = page.getByRole('dialog')
  await expect(notice.getByRole('heading', { name: say('Commercial_Payment_Disable_Title') })).toBeVisible()
  // No store lists the app here, so nothing leads to one.
  await expect(notice.getByRole('button')).toHaveText([say('Profile_Confirm')])
  await press(notice.getByRole('button'))
  await expect(notice).toBeHidden()
})

test('a member ends a plan and sees until when it runs', async ({ browser, baseURL }) => {
  const page = await openBrowserPage(browser, baseURL)
  const { client } = await signIn(page)
  const { productId, priceId } = WEEKLY_PLAN
  const order = await client.ask<OrderReply>('POST /api/assets/integral/v1/user/cashier', {
    productId,
    lineItem: { productId, priceId, quantity: 1 },
    onerwayParam: {},
  })
  // The payment is addressed by the paymentId from the reply, so the order has to come first.
  await client.ask(`POST /platform/orders/${order.data.paymentId}/pay`)

  await page.goto('/purchase')
  await expect(page.getByText(begins('Business_Plan_Renews_Text'))).toBeVisible()
  await press(page.getByRole('button', { name: say('Business_Cancel_Plan') }))
  await press(page.getByRole('button', { name: say('Business_Cancel_Plan_Confirm_Button') }))
  await expect(page.getByText(begins('Business_Plan_Ends_Text'))).toBeVisible()
  // A reload drops what the page held in memory: the end of the plan must have been kept beyond
  // it.
  await page.reload()
  await expect(page.getByText(begins('Business_Plan_Ends_Text'))).toBeVisible()
  await expect(page.getByRole('button', { name: say('Business_Cancel_Plan') })).toBeDisabled()
})
