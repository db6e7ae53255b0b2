/*
 * Runs two apps at the same time and reads back the recorded events, to check that each run keeps
 * the origin it began with although the page has moved on.
 */
import { expect, type Page, test } from '@playwright/test'
import { orderFault } from '../orderFault'
import { press } from '../press'
import { signIn } from '../signIn'
import { createButton } from './createButton'

type Event = { action: string; user_id: string; properties: Record<string, string> }

/** What the events of this kind tell of where each run began, by app. */
async function placesOf(page: Page, userId: string, action: string) {
  const events: Event[] = await page.evaluate(async () => {
    const reply = await fetch('/platform/events', { headers: { accept: 'application/json' } })
    return reply.json()
  })
  // The list can hold other people's events and ones without an app, so both are left out.
  const own = events.filter(
    event => event.action === action && event.user_id === userId && event.properties.short_id,
  )
  // Gives, for example, boat7 with creator_detail. A later event of the same app replaces the
  // earlier one.
  return Object.fromEntries(own.map(({ properties }) => [properties.short_id, properties.origin]))
}

test('of two apps that run at once in one window, each event names where its run began', async ({ page }) => {
  const { userId } = await signIn(page)
  await page.goto('/')
  await press(page.getByRole('link', { name: 'Harbour in Blue' }).first())
  await expect(page.getByRole('heading', { name: 'Harbour in Blue' })).toBeVisible()
  // The first run has no answer yet when the second begins.
  await orderFault(page, { path: 'images/generate', waitMs: 8000 })
  // Waits for the request, not its answer, which is held back for 8000 ms. The page is left only
  // once the first run is on its way.
  const sent = page.waitForRequest('**/images/generate')
  await press(createButton(page))
  await sent

  const field = page.getByRole('searchbox')
  await field.fill('Fog Forest')
  await field.press('Enter')
  await press(page.locator('main:visible').getByRole('link', { name: 'Fog Forest' }).first())
  await expect(page.getByRole('heading', { name: 'Fog Forest' })).toBeVisible()
  await press(createButton(page))

  const places = { boat7: 'creator_detail', fog13: 'search_result' }
  // Events may arrive late, so each kind is polled until both apps are there, with no third one.
  for (const action of ['generate_button_click', 'generate_success'])
    await expect.poll(() => placesOf(page, userId, action), action).toEqual(places)
})
