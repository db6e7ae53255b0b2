import type { Page } from '@playwright/test'

/** The onboarding of a new user would lie over the home page. */
export function skipOnboarding(page: Page): Promise<unknown> {
  return page.addInitScript(() => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
  })
}
