import type { Page } from '@playwright/test'

/** The credits of this day were collected on another device: no popup comes in between, and the balance stays. */
export function collectElsewhere(page: Page): Promise<unknown> {
  return page.route('**/assets-reward/sign-in/reward', route =>
    route.fulfill({ json: { code: 0, msg: '', data: { first: false } } }),
  )
}
