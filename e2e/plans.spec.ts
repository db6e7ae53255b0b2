import { expect, test } from '@playwright/test'
import type { TextKey } from '#/foundation/i18n/i18n'
import { md5 } from '../platform/passwords'
import { makePicture } from './makePicture'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }
const OFFER_MS = 2000

test('a plan bought where a benefit was locked costs what was shown, and its benefits are there at once', async ({
  page,
}) => {
  await makePicture(page)
  const watermark = page.getByRole('button', { name: say('ResultPage_Watermark_Button') })
  await watermark.tap()
  const paywall = page.getByRole('dialog', { name: say('Commercial_Pricingpopup_Watermark_Title') })
  const week = paywall.getByRole('button', { name: new RegExp(`^${say('Commercial_Pricing_Week')}`, 'i') })
  await week.last().tap(SLOW)
  await expect(
    paywall.getByText(say('Commercial_Pricing_Subscription_Normal_Tips').replace('{time}', 'week')),
  ).toBeVisible()
  const price = /\$[\d.]+/.exec((await week.last().textContent()) ?? '')?.[0] ?? 'no price'
  await paywall.getByRole('button', { name: say('Commercial_Pricing_Button_Subscribe') }).tap()

  const store = page.getByRole('dialog', { name: 'Store' })
  await expect(store.getByText(price, { exact: true })).toBeVisible(SLOW)
  await store.getByRole('button', { name: 'Pay', exact: true }).tap()
  await expect(paywall).toBeHidden(SLOW)
  await expect(watermark).toBeHidden()
  const saved = page.evaluate(
    () =>
      new Promise<string>(downloadImage => {
        Object.assign(window.AndroidInterface ?? {}, { downloadImage })
      }),
  )
  await page.getByRole('button', { name: say('Business_Download_Action') }).tap()
  expect(await saved).not.toContain('watermark')
  // A week of Standard comes with 15 credits for each day.
  await page.goto('/')
  await expect(page.getByLabel(/: 1[12]\d$/)).toBeVisible(SLOW)
})

test('former members are offered their renewal at the start, once more when they leave, and then nothing', async ({
  page,
}) => {
  await skipOnboarding(page, true)
  await page.goto('/platform/mail')
  const account = { email: 'lapsed@example.com', password: md5('open-sesame') }
  await page.evaluate(async data => {
    const headers = { 'Content-Type': 'application/json' }
    const address = '/api/user/v1/accounts/email/login'
    await fetch(address, { method: 'POST', headers, body: JSON.stringify(data) })
  }, account)
  const offers = page.getByRole('dialog')
  const decline = (title: string, button: TextKey = 'Common_Close_Action') =>
    page
      .getByRole('dialog', { name: title })
      .getByRole('button', { name: say(button) })
      .tap(SLOW)
  await page.goto('/')
  await decline(say('OldUser_Popup_Welcome'))
  await decline(`Standard VIP ${say('Business_Benefits_Upper')}:`, 'Common_Back_Action')
  await decline(say('Commercial_LowPriceUpgrade_Leaving'))
  await expect(offers).toHaveCount(0)

  await page.reload()
  await expect(page.getByLabel(/: 12$/)).toBeVisible(SLOW)
  // Offers wait for the prices of the store.
  await page.waitForFunction(() => window.subscriptionInfoList)
  await page.waitForTimeout(OFFER_MS)
  await expect(offers).toHaveCount(0)
})
