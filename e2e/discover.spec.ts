/*
 * Covers the ways people find apps: liking, following, opening a link in a new tab, scrolling as a
 * visitor, and a popup with a few apps for those who return. The tests are independent, and each
 * starts either as somebody who has the onboarding behind them, as a signed-in user or as a
 * visitor. Visitors come in through the host without the app prefix. Going back and reloading are
 * part of several tests, because the tabs have to survive both.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'
import { swipe } from './swipe'

test('what is liked waits among the favorites, and a look at it is all that it asks for', async ({
  page,
}) => {
  await skipOnboarding(page)
  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true }))
  const tab = (name: string) => page.getByRole('tab', { name })
  const panel = (name: string) => page.getByRole('tabpanel', { name })
  const favorites = say('Discover_Like_Tab')

  const card = panel(say('Discover_Explore_Tab')).getByRole('article').first()
  // The name is noted before the like, since the card is looked for by it in another panel.
  const name = await card.getByRole('heading').innerText()
  await press(card.getByRole('button', { name: say('Business_Like_Action') }))
  await expect(page.getByText(say('Common_Like_Tab_Guide'))).toBeVisible()

  await press(tab(favorites))
  await expect(page.getByText(say('Common_Like_Tab_Guide'))).toBeHidden()
  await expect(panel(favorites).getByRole('article')).toHaveCount(1)
  await expect(panel(favorites).getByRole('article')).toContainText(name)
  await expect(page).toHaveURL(/\/like$/)

  // After the reload the favorite can't come from the memory of the page, and the address ending
  // in /like must lead back to the same tab.
  await page.reload()
  await expect(panel(favorites).getByRole('article')).toContainText(name)
})

test('an app opens in a tab of its own for those who ask for that', async ({ page, context }) => {
  await skipOnboarding(page)
  await page.goto('/')
  const link = page.getByRole('main').getByRole('link').first()
  // The listener has to be in place before the click, or the new tab could open unnoticed.
  const opened = context.waitForEvent('page')
  // The modifier is Control on Windows and Linux and Meta on macOS.
  await link.click({ modifiers: ['ControlOrMeta'] })
  const tab = await opened
  // The link's own target becomes the end of the expected address: /boat7 gives a pattern that
  // ends in /boat7.
  await expect(tab).toHaveURL(new RegExp(`${await link.getAttribute('href')}$`))
  await expect(tab.getByRole('heading', { level: 1 })).toBeVisible()
  // The first tab must stay as it was, with no app opened over it as well.
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('visitors are asked who they are before a list of their own opens', async ({ page, baseURL }) => {
  await page.goto(String(baseURL).replace('app.localhost', 'localhost'))
  await press(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true }))
  await press(page.getByRole('tab', { name: say('Discover_Following_Tab') }))
  await expect(page.getByRole('dialog')).toBeVisible()
  // Going back from the question must land on the explore tab, not on the list that needs an
  // account.
  await page.goBack()
  await expect(page.getByRole('tab', { name: say('Discover_Explore_Tab'), selected: true })).toBeVisible()
})

test('visitors look around before they are asked who they are', async ({ page, baseURL }) => {
  await page.goto(String(baseURL).replace('app.localhost', 'localhost'))
  await press(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true }))
  await expect(page.getByRole('article').first()).toBeVisible()
  // How many swipes it takes is left open. Each round moves 400 pixels and gives the dialog half a
  // second to appear, until one round succeeds.
  await expect(async () => {
    await swipe(page, [200, 700], [200, 300])
    await expect(page.getByRole('dialog')).toBeVisible({ timeout: 500 })
  }).toPass()
  // The highest index is read instead of the number of cards, so the check also holds if cards
  // that were scrolled away have left the document. Above 30 means that at least the card with
  // index 31 was reached.
  const places = await page
    .locator('[data-idx]')
    .evaluateAll(cards => cards.map(card => Number(card.getAttribute('data-idx'))))
  expect(Math.max(...places)).toBeGreaterThan(30)
})

test('whoever is followed brings their apps along', async ({ page }) => {
  await skipOnboarding(page)
  await page.goto('/follow')
  const following = page.getByRole('tabpanel', { name: say('Discover_Following_Tab') })
  await press(following.getByRole('button', { name: say('Discover_Likes_Empty_ButtonText') }))

  // The last link of the card leads to its author, and the name is read before the profile covers
  // the list.
  const author = page.getByRole('article').first().getByRole('link').last()
  const name = await author.innerText()
  await press(author)
  const profile = page.getByRole('dialog').last()
  await press(profile.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true }).first())
  await page.goBack()

  await press(page.getByRole('tab', { name: say('Discover_Following_Tab') }))
  await expect(following.getByRole('article').first()).toContainText(name)
})

test('who comes back is shown a few apps, once', async ({ page }) => {
  // The outside service that sorts people into groups.
  await page.addInitScript(() => {
    const group = { onboarding_old: { val: 'TestB' } }
    // Stands in for the service's global function. The callback is the last argument, and calls
    // without one are ignored. Asked for onboarding_old, getVar answers TestB; for any other name
    // it hands back the default that came with the question, so getVar with 'x', 'A' and a
    // callback answers 'A'.
    const collectEvent = (command: string, ...values: unknown[]) => {
      const answer = values.at(-1)
      if (typeof answer !== 'function') return
      if (command === 'getAllVars') answer(group)
      else if (command === 'getVar') answer(values[0] === 'onboarding_old' ? 'TestB' : values[1])
    }
    // As an init script this runs before the page's own scripts, so the function is there when
    // they first ask.
    Object.assign(window, { collectEvent })
  })
  await signIn(page)
  await page.goto('/')
  await press(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true }))
  const popup = page.getByRole('dialog')
  await expect(popup.getByText(say('Common_Commend_Popup_Label1')).first()).toBeVisible()
  await press(popup.getByRole('button', { name: say('Atomic_Try_Button') }).first())
  await expect(page.getByRole('button', { name: say('Creator_Create_Action') }).last()).toBeVisible()
  // Coming back to the same place must not bring the popup a second time.
  await page.goBack()
  await expect(popup).toHaveCount(0)
})
