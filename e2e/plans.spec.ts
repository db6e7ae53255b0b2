/*
 * Follows plan offers from the screen to the store and back. One test buys a week from the paywall
 * behind a locked benefit, then checks the price, the download and the credits. The other declines
 * the offers to a lapsed member and makes sure that none returns after a reload.
 */
import { expect, test } from '@playwright/test'
import type { TextKey } from '#/foundation/i18n/i18n'
import { createAccount } from './createAccount'
import { makePicture } from './makePicture'
import { press } from './press'
import { say } from './say'
import { becomeUser } from './signIn'
import { skipOnboarding } from './skipOnboarding'

/**
 * How long an offer may take to appear before its absence counts.
 */
const OFFER_MS = 2000

test('a plan bought where a benefit was locked costs what was shown, and its benefits are there at once', async ({
  page,
}) => {
  await makePicture(page)
  const watermark = page.getByRole('button', { name: say('ResultPage_Watermark_Button') })
  await press(watermark)
  const paywall = page.getByRole('dialog', { name: say('Commercial_Pricingpopup_Watermark_Title') })
  const week = paywall.getByRole('button', { name: new RegExp(`^${say('Commercial_Pricing_Week')}`, 'i') })
  await press(week.last())
  await expect(
    paywall.getByText(say('Commercial_Pricing_Subscription_Normal_Tips').replace('{time}', 'week')),
  ).toBeVisible()
  // The price is taken from the button itself, so "$1.99" there must turn up as exactly "$1.99" in
  // the store. Without a match, 'no price' makes the check in the store fail.
  const price = /\$[\d.]+/.exec((await week.last().textContent()) ?? '')?.[0] ?? 'no price'
  await press(paywall.getByRole('button', { name: say('Commercial_Pricing_Button_Subscribe') }))

  const store = page.getByRole('dialog', { name: 'Store' })
  await expect(store.getByText(price, { exact: true })).toBeVisible()
  await press(store.getByRole('button', { name: 'Pay', exact: true }))
  await expect(paywall).toBeHidden()
  await expect(watermark).toBeHidden()
  // Not awaited yet: the promise settles when the page calls downloadImage, which only the press
  // below brings about. Its resolve function stands in for the bridge method, so the first
  // argument of that call becomes the result.
  const saved = page.evaluate(
    () =>
      new Promise<string>(downloadImage => {
        Object.assign(window.AndroidInterface ?? {}, { downloadImage })
      }),
  )
  await press(page.getByRole('button', { name: say('Business_Download_Action') }))
  expect(await saved).not.toContain('watermark')
  // A week of Standard comes with 15 credits for each day.
  await page.goto('/')
  // Seven days make 105 credits; the pattern takes 110 to 129, which leaves room for what the
  // account held besides.
  await expect(page.getByLabel(/: 1[12]\d$/)).toBeVisible()
})

test('former members are offered their renewal at the start, once more when they leave, and then nothing', async ({
  page,
}) => {
  await skipOnboarding(page, true)
  await becomeUser(page, await createAccount({ like: 'lapsed' }))
  const offers = page.getByRole('dialog')
  const decline = (title: string, button: TextKey = 'Common_Close_Action') =>
    press(page.getByRole('dialog', { name: title }).getByRole('button', { name: say(button) }))
  await page.goto('/')
  await decline(say('OldUser_Popup_Welcome'))
  await decline(`Standard VIP ${say('Business_Benefits_Upper')}`, 'Common_Back_Action')
  await decline(say('Commercial_LowPriceUpgrade_Leaving'))
  await expect(offers).toHaveCount(0)

  await page.reload()
  await expect(page.getByLabel(/: 12$/)).toBeVisible()
  // Offers wait for the prices of the store.
  await page.waitForFunction(() => window.subscriptionInfoList)
  // A count of zero would pass at once, so an offer first gets time to show up.
  await page.waitForTimeout(OFFER_MS)
  await expect(offers).toHaveCount(0)
})
