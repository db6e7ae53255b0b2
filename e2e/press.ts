/*
 * Picks tap or click by whether the browser has a touch screen, asking once for each context and
 * keeping the promise, so that later presses reuse the answer.
 */
import type { BrowserContext, Locator } from '@playwright/test'

const touchScreens = new WeakMap<BrowserContext, Promise<boolean>>()

/** Touches something, or clicks it where there is a mouse. */
export async function press(target: Locator, options?: Parameters<Locator['tap']>[0]): Promise<void> {
  const page = target.page()
  const context = page.context()
  const hasTouch = touchScreens.get(context) ?? page.evaluate(() => navigator.maxTouchPoints > 0)
  touchScreens.set(context, hasTouch)
  await ((await hasTouch) ? target.tap(options) : target.click(options))
}
