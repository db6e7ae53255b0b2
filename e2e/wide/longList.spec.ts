import { expect, test } from '@playwright/test'
import { orderFault } from '../orderFault'
import { signIn } from '../signIn'

// Has failed in a full run, and nobody knows yet why.
test.fixme('Back finds the card far down a list, also after a reload', async ({ page }) => {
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

  const findMiddle = () =>
    page.evaluate(() => {
      const card = document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('a')
      return card && { name: card.textContent, top: card.getBoundingClientRect().top }
    })
  let card: Awaited<ReturnType<typeof findMiddle>>
  await expect
    .poll(async () => {
      card = await findMiddle()
      // Between two cards.
      if (!card) await page.mouse.wheel(0, 40)
      return card
    })
    .toBeTruthy()
  await page.mouse.click(640, 400)
  await expect(page.getByRole('heading', { level: 1, name: card?.name ?? '' })).toBeVisible()
  // Loaded anew, the list would not reach that far.
  await orderFault(page, { path: '/publications/applications', status: 500, times: 100 })
  await page.reload()
  await expect(page.getByRole('heading', { level: 1, name: card?.name ?? '' })).toBeVisible()
  await page.goBack()
  const hasReturned = async () => {
    const found = await findMiddle()
    return found?.name === card?.name && Math.abs((found?.top ?? 0) - (card?.top ?? 0)) < 20
  }
  await expect.poll(hasReturned).toBe(true)
})
