/*
 * Walks the wall of posts at /post in three independent tests: opening a post and its app and
 * closing both by keyboard, stepping to neighbouring posts, and switching a reviewer's figures on
 * and off. A post is known by the address in its link, which finds its card, checks the page's
 * address and measures the card again. The first test runs without signing in, the others sign in
 * before they open the wall.
 */
import { expect, test } from '@playwright/test'
import { say } from '../say'
import { signIn } from '../signIn'

test('a post leads from the wall to its app, without the photo of its author, and back', async ({ page }) => {
  await page.goto('/post')
  // Its app shows it, too, and leaves a moment later.
  const post = page.locator('article a[href="/post/zs7b2"]').first()
  await expect(post).toBeVisible()
  await page.keyboard.press('a')
  await expect(page.getByRole('button', { name: say('Business_Output_Label'), exact: true })).toBeVisible()

  await post.click()
  await expect(page).toHaveURL(/\/post\/zs7b2$/)
  await expect(page.getByRole('heading', { level: 1, name: 'Hana Sori' })).toBeVisible()
  await page.getByRole('button', { name: say('Business_CreateTheSame_Action'), exact: true }).click()
  await expect(page).toHaveURL(/\/stik9$/)
  await expect(page.getByRole('button', { name: 'mouth full of rice', pressed: true })).toBeVisible()
  await expect(page.getByText(say('PostDetails_Upload_Button'), { exact: true })).toBeVisible()

  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/\/post\/zs7b2$/)
  await page.keyboard.press('Escape')
  await expect(page).toHaveURL(/\/post\?mode=input$/)
  // The locator looks for the link afresh, so once both layers are closed, focus must be back on
  // the link that opened the post.
  await expect(post).toBeFocused()
})

test('arrows walk on in the wall that a post was opened from, and its app runs there, too', async ({
  page,
}) => {
  await signIn(page)
  await page.goto('/post')
  const posts = page.locator('article a[href^="/post/"]')
  // Reading the links does not wait for them. With fewer than two there, second would be undefined
  // and the pattern below could not match a post.
  await expect(posts.nth(2)).toBeVisible()
  const [first, second] = await posts.evaluateAll(links => links.map(link => link.getAttribute('href')))
  await posts.first().click()
  await expect(page.getByRole('button', { name: say('Imagedetail_Toggle_Tip') })).toBeVisible()
  await expect(page.getByRole('button', { name: say('Imagedetail_Previous_Tip') })).toBeHidden()
  await page.keyboard.press('ArrowRight')
  await expect(page).toHaveURL(new RegExp(`${second}$`))
  // The neighbours have to outlast a reload, as the button for the previous post is used on the
  // page loaded anew.
  await page.reload()
  await page.getByRole('button', { name: say('Imagedetail_Previous_Tip') }).click()
  await expect(page).toHaveURL(new RegExp(`${first}$`))
  // Opening the post added one step to the history. Walking to the second and back to the first
  // must add none, or a single Back would end at a post instead of the wall.
  await page.goBack()
  await expect(page).toHaveURL(/\/post$/)

  const stickers = page.getByRole('article').filter({ has: page.locator('a[href="/post/zs7b2"]') })
  await stickers.hover()
  const similar = say('Business_CreateTheSame_Action')
  await stickers.getByRole('button', { name: similar }).click()
  const form = page.getByRole('dialog', { name: similar })
  await expect(form.getByRole('button', { name: 'mouth full of rice', pressed: true })).toBeVisible()
  await expect(form.getByText(say('PostDetails_Upload_Button'), { exact: true })).toBeVisible()
})

test('a reviewer sees how each post does, and keeps the place in the wall', async ({ page }) => {
  await signIn(page, { like: 'review' })
  await page.goto('/post')
  const filter = page.getByRole('button', { name: say('App_Popular_Filter') })
  await expect(filter).toBeVisible()
  // Counting starts at zero, so this waits for an eleventh card. It need only be in the document,
  // as it may lie below the window; a wall with too few cards could not scroll as far as 2000.
  await expect(page.getByRole('article').nth(10)).toBeAttached()
  await page.locator('main:visible').evaluate(wall => wall.scrollTo(0, 2000))
  // The one whose corner is nearest to the window's.
  const findNearest = () =>
    page.evaluate(() => {
      const cards = [...document.querySelectorAll('article')].map(card => ({
        href: card.querySelector('a')?.getAttribute('href'),
        box: card.getBoundingClientRect(),
      }))
      // Cards that are not laid out have no width, and those scrolled past end above the window,
      // so neither counts. Of corners at (0, -30) and (300, 40), the first is 30 away and the
      // second about 303, so the first wins.
      const [nearest] = cards
        .filter(({ box }) => box.width > 0 && box.bottom > 0)
        .sort((a, b) => Math.hypot(a.box.left, a.box.top) - Math.hypot(b.box.left, b.box.top))
      return { href: nearest.href, top: Math.round(nearest.box.top) }
    })
  let place: Awaited<ReturnType<typeof findNearest>> | undefined
  // Passes once two readings half a second apart agree. The first round compares with undefined
  // and fails, so there are at least two readings, and place holds the last.
  await expect(async () => {
    const earlier = place
    place = await findNearest()
    expect(place).toEqual(earlier)
  }).toPass({ intervals: [500] })
  // Cards of other heights may stand in other columns.
  const findTop = async () => {
    const card = page.getByRole('article').filter({ has: page.locator(`a[href="${place?.href}"]`) })
    // A card without a box gives NaN, which equals no kept top, so the poll goes on.
    return Math.round((await card.boundingBox())?.y ?? Number.NaN)
  }

  await page.getByRole('button', { name: 'Review', exact: true }).click()
  await expect(filter).toBeHidden()
  await expect(page.getByText('30日曝光').first()).toBeVisible()
  await expect.poll(findTop).toBe(place?.top)
  await page.getByRole('button', { name: 'Exit Review' }).click()
  await expect(filter).toBeVisible()
  await expect.poll(findTop).toBe(place?.top)
})
