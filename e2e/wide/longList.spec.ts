import { expect, type Page, test } from '@playwright/test'
import { orderFault } from '../orderFault'
import { signIn } from '../signIn'

// In a column of the wall, not between two.
const [X, Y] = [500, 400]

const findCard = (page: Page) =>
  page.evaluate(
    ([x, y]) => {
      const card = document.elementFromPoint(x, y)?.closest('a')
      return card && { name: card.querySelector('h3')?.textContent, top: card.getBoundingClientRect().top }
    },
    [X, Y],
  )

/** Somebody who is signed in reads far down the wall and opens a card there. */
async function openFarCard(page: Page) {
  await signIn(page)
  await page.goto('/')
  const wall = page.locator('main:visible')
  await expect(wall.getByRole('link').first()).toBeVisible()
  await wall.hover()
  await expect
    .poll(
      async () => {
        await page.mouse.wheel(0, 600)
        return wall.evaluate(({ scrollTop }) => scrollTop)
      },
      { intervals: [200] },
    )
    .toBeGreaterThan(4000)
  // Lists are kept in quiet moments.
  await page.waitForTimeout(2500)

  let card: Awaited<ReturnType<typeof findCard>>
  await expect
    .poll(async () => {
      card = await findCard(page)
      // Between two cards.
      if (!card) await page.mouse.wheel(0, 40)
      return card
    })
    .toBeTruthy()
  await page.mouse.click(X, Y)
  await expect(page.getByRole('heading', { level: 1, name: card?.name ?? '' })).toBeVisible()
  return async () => {
    const found = await findCard(page)
    return found?.name === card?.name && Math.abs((found?.top ?? 0) - (card?.top ?? 0)) < 20
  }
}

test('Back finds the card far down a list', async ({ page }) => {
  const hasReturned = await openFarCard(page)
  await page.goBack()
  await expect.poll(hasReturned).toBe(true)
})

test('Back finds the card far down a list also after a reload', async ({ page }) => {
  const hasReturned = await openFarCard(page)
  // Loaded anew, the list would not reach that far.
  await orderFault(page, { path: '/publications/applications', status: 500, times: 100 })
  await page.reload()
  await expect(page.getByRole('heading', { level: 1 }).last()).toBeVisible()
  await page.goBack()
  await expect.poll(hasReturned).toBe(true)
})
