import { type Browser, expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
/** The author of the post and the app below. */
const NADIA = '1810000000000000113'
const POST = 'hk2f6'
const APP = 'duo22'

const entrance = (page: Page) =>
  page.getByRole('button', { name: new RegExp(`^${say('Message_MessageList_Title')}`) })
const tabDot = (page: Page) => page.locator('[data-tab="profile"] [class*="dot"]')

async function openAs(browser: Browser, baseURL: string | undefined, email: string) {
  const page = await (await browser.newContext({ baseURL })).newPage()
  await signIn(page, email)
  return page
}
