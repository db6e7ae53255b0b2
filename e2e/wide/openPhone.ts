import type { Browser } from '@playwright/test'
import { signIn } from '../signIn'

/** Somebody else, with a phone. Answers their name, too. */
export async function openPhone(browser: Browser, baseURL = '') {
  const phone = await browser.newPage({
    baseURL: baseURL.replace('desktop.', 'app.'),
    viewport: { width: 412, height: 839 },
    hasTouch: true,
    isMobile: true,
  })
  const { name } = await signIn(phone)
  return { phone, name }
}
