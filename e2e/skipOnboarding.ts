import type { Page } from '@playwright/test'
import { collectElsewhere } from './collectElsewhere'

/**
 * What opens by itself would lie over a journey: the onboarding of a new user, the day's credits, and the offers that
 * others get once a day. These are skipped unless the journey is about them.
 */
export async function skipOnboarding(page: Page, areOffersDue = false): Promise<void> {
  await collectElsewhere(page)
  await page.addInitScript(areOffersDue => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
    if (areOffersDue) return
    const today = new Date().toDateString()
    localStorage.setItem('oldUserPayGuidePopupDate', today)
    localStorage.setItem('upgradeToAnnualPopupDate', today)
    localStorage.setItem('renewSubscribeData', JSON.stringify({ openTime: Date.now() }))
  }, areOffersDue)
}
