/*
 * Checks that Back returns to the same place and not merely to the same page. follow presses a
 * link, remembers its height on the screen and hands back a function that goes back one step and
 * compares. Those functions must be called in the reverse order of the presses, each while the
 * page that its link led to is the current entry of the history.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { say } from '../say'
import { signIn } from '../signIn'

/** A link that leads away, and where it was when it was pressed: Back finds it there. */
async function follow(page: Page, link: Locator, arrival: RegExp) {
  // Measured in that moment: what comes late above it may move it until then.
  const place = link.evaluate(
    element =>
      new Promise<number>(resolve => {
        // Listening in the capture phase, this runs before the link's ordinary click handlers can
        // change the page.
        const note = () => resolve(element.getBoundingClientRect().y)
        element.addEventListener('click', note, { capture: true, once: true })
      }),
  )
  await link.click()
  // The promise settles with the click, so awaiting it before the press would wait without end.
  const pressedAt = await place
  await expect(page).toHaveURL(arrival)
  return async () => {
    await page.goBack()
    await expect(link).toBeVisible()
    // Scrolling back may take a moment, hence the polling. Pressed at 412 and found at 409, the
    // link passes; a difference of 5 does not.
    await expect.poll(async () => Math.abs(((await link.boundingBox())?.y ?? 0) - pressedAt)).toBeLessThan(5)
  }
}

test('Back alone leads from a post over its creator, an app and the search to the home page', async ({
  page,
}) => {
  await signIn(page)
  await page.goto('/')
  // The document may hold more than one main element. The visible one is looked up at each use, so
  // the same locator serves all pages of the journey.
  const shown = page.locator('main:visible')
  await expect(shown.getByRole('article').first()).toBeVisible()
  await page.getByRole('searchbox').fill('comic')
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(/\/search\?keyword=comic$/)

  const fromApp = await follow(page, shown.getByRole('link', { name: 'Lead Character' }).first(), /\/toon8$/)
  const fromCreator = await follow(
    page,
    shown.getByRole('link', { name: 'Hana Sori' }).first(),
    /\/user\/\d+/,
  )
  await expect(shown.getByRole('link', { name: say('Profile_Posts_Text'), exact: true })).toBeVisible()
  // Some creators' pages may open on another tab. Choosing this one must not add a step to the
  // history, since fromCreator goes back just once to reach the app.
  if (!/post$/.test(page.url()))
    await shown.getByRole('link', { name: say('Profile_Posts_Text'), exact: true }).click()
  const fromPost = await follow(page, shown.locator('article a[href^="/post/"]').nth(3), /\/post\/\w+$/)
  await expect(shown.getByRole('heading', { level: 1, name: 'Hana Sori' })).toBeVisible()

  await fromPost()
  await fromCreator()
  await fromApp()
  // This step leaves the search itself, which no follow has recorded.
  await page.goBack()
  await expect(page).toHaveURL(/\/$/)
  await expect(shown.getByRole('article').first()).toBeVisible()
})

test('after a reload on the way, Back finds a search as far down as it was left', async ({ page }) => {
  await page.goto('/search?keyword=cat')
  const ninth = page.locator('main:visible article').nth(8).getByRole('link').first()
  const goBack = await follow(page, ninth, /localhost:\d+\/\w+$/)
  await expect(page.locator('main:visible').getByRole('heading', { level: 1 })).toBeVisible()
  // The remembered height lives in the test and outlasts the reload, but the page loses its
  // memory. It must find the place in the search by other means.
  await page.reload()
  await expect(page.locator('main:visible').getByRole('heading', { level: 1 })).toBeVisible()
  await goBack()
})
