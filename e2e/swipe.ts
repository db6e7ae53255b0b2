/*
 * Sends touches over the DevTools protocol, which needs a Chromium browser: one start, eight even
 * moves, and an end that lists no points.
 */
import type { Page } from '@playwright/test'

/** A finger goes down, moves in a line and lets go. */
export async function swipe(page: Page, from: [number, number], to: [number, number]) {
  const client = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', points: { x: number; y: number }[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: points })
  const moves = 8
  await touch('touchStart', [{ x: from[0], y: from[1] }])
  for (let move = 1; move <= moves; move++) {
    // From 300 to 100, the first move is at 275 and the eighth at exactly 100.
    const along = (at: 0 | 1) => from[at] + ((to[at] - from[at]) * move) / moves
    await touch('touchMove', [{ x: along(0), y: along(1) }])
  }
  await touch('touchEnd', [])
}
