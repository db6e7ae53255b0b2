import type { Page } from '@playwright/test'

/** The onboarding of a new user would lie over the home page, as would the offers that others get once a day. */
export function skipOnboarding(page: Page): Promise<unknown> {
  return page.addInitScript(() => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
    const today = new Date().toDateString()
    localStorage.setItem('oldUserPayGuidePopupDate', today)
    localStorage.setItem('upgradeToAnnualPopupDate', today)
    localStorage.setItem('renewSubscribeData', JSON.stringify({ openTime: Date.now() }))
  })
}
