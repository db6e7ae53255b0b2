import type { Page } from '@playwright/test'

/**
 * The onboarding of a new user would lie over the home page, as would the offers that others get once a day: these too
 * are skipped unless the journey is about them.
 */
export function skipOnboarding(page: Page, areOffersDue = false): Promise<unknown> {
  return page.addInitScript(areOffersDue => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
    if (areOffersDue) return
    const today = new Date().toDateString()
    localStorage.setItem('oldUserPayGuidePopupDate', today)
    localStorage.setItem('upgradeToAnnualPopupDate', today)
    localStorage.setItem('renewSubscribeData', JSON.stringify({ openTime: Date.now() }))
  }, areOffersDue)
}
