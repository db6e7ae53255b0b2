import type { Page } from '@playwright/test'

/** Quick taps in one place are meant for one screen. People need longer to find what has come there. */
export const takeAim = (page: Page) => page.waitForTimeout(600)
