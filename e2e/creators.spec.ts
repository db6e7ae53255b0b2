/*
 * Walks through what the app offers to creators: the figures and the guide in their center, the
 * way to a first app, the contest, and the invitation that leads to the center. Each test signs in
 * an account made with just the apps or runs it needs, so none depends on what another left
 * behind. Where something must come from outside, such as a new follower, a second account's
 * client sends the request directly, without a page.
 */
import { expect, test } from '@playwright/test'
import { createAccount } from './createAccount'
import { press } from './press'
import { say } from './say'
import { enterAccount, openProfile, signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

test('creators see what a day brought them, read how to go on, and begin the next app', async ({ page }) => {
  const { userId } = await signIn(page, { apps: 1 })
  const { client } = await createAccount()
  await openProfile(page)
  await press(page.getByRole('button', { name: say('Commercial_PlanB_UseInfo_Balance_Setting') }))
  await press(page.getByRole('button', { name: say('Creator_Center_Title') }))
  const followers = page.getByRole('button', { name: say('Creator_Center_NewFollower') })
  const chart = page.getByRole('figure', { name: say('Creator_Center_NewFollower') })
  await press(followers)
  await expect(chart.getByRole('listitem')).toHaveCount(7)
  // The first run of digits in the button's text is the count so far. If it shows 0, both the
  // button and the chart must show 1 after the follow.
  const before = Number((await followers.innerText()).match(/\d+/)?.[0])

  await client.ask(`POST /api/interaction/v1/follow/${userId}`, { addition: true })
  // The follow was sent past this page, so the page is loaded again to fetch the new count.
  await page.reload()
  await press(followers)
  await expect(followers).toContainText(String(before + 1))
  await expect(chart.getByRole('listitem').last()).toContainText(String(before + 1))

  // The wait for the popup starts before the press. Started afterwards, it could miss a window
  // that had already opened.
  const guide = page.waitForEvent('popup')
  await press(page.getByRole('button', { name: say('Creator_Guide') }))
  await expect((await guide).getByRole('heading', { name: 'Remix basics' })).toBeVisible()
  await (await guide).close()

  await press(page.getByRole('button', { name: say('Remix_Entry'), exact: true }).first())
  await expect(page.getByRole('button', { name: say('Remix_Begin') })).toBeVisible()
})

test('who looks for their apps before there are any is shown the way to the first one', async ({ page }) => {
  await signIn(page, { like: 'limited' })
  await openProfile(page)
  await press(page.getByRole('tab', { name: say('AppDetails_apps') }))
  await press(page.getByRole('button', { name: say('Creator_Onboarding_Popup_Title1') }))
  await expect(page.getByRole('heading', { name: say('Creator_Center_Template') })).toBeVisible()
})

test('apps are sent to the contest as long as it takes some', async ({ page }) => {
  await signIn(page, { apps: 2 })
  await page.goto('/creatorActivity')
  await expect(page.getByRole('button', { name: say('Creator_Event_Page_Submitend') })).toBeDisabled()
  // The end date decides whether apps can be sent in: the button is disabled until the page is
  // given a date far ahead.
  await page.evaluate(() => window.setActivityEndDate?.('2999-01-01'))
  // The call on the next line uses optional chaining and would silently do nothing if the object
  // were not there yet, so its arrival is awaited first.
  await expect.poll(() => page.evaluate(() => 'CREATOR_BANNER_CONFIG' in window)).toBe(true)
  await page.evaluate(() => window.CREATOR_BANNER_CONFIG?.setCreatorBannerDate('2999-01-01'))

  const submit = page.getByRole('button', { name: say('Creator_Event_Page_Submit1') })
  await press(submit)
  const sheet = page.getByRole('dialog', { name: say('Creator_Event_Page_Choosefilter') })
  const apps = sheet.locator('[aria-pressed]')
  await expect(apps).toHaveCount(2)
  // Nothing is chosen yet.
  await press(submit.last(), { force: true })
  await expect(sheet).toBeVisible()
  // all() doesn't wait for elements, so the count of two has to be established before. The
  // selector matches pressed and unpressed apps alike, so choosing one doesn't shift the others.
  for (const app of await apps.all()) await press(app)
  await press(sheet.getByRole('button', { name: `${say('Creator_Event_Page_Submit1')} (2)` }))
  await expect(page.getByText(say('Creator_Event_Page_Submitted1'))).toBeVisible()
  await expect(sheet).toBeHidden()
})

test('who may remix apps is led to the creator center, once', async ({ page }) => {
  const account = await createAccount({ runs: 3 })
  const me = page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true })
  const look = page.getByRole('button', { name: say('Creator_Onboarding_Popup_Botton1') })
  await skipOnboarding(page)
  await page.goto('/')
  await press(me)
  await enterAccount(page, account)
  // The invitation may take a moment or need another tap on the profile tab. Each round taps only
  // while the invitation is not visible, and the limits of one second let a failed round end early
  // so that the next can begin.
  await expect(async () => {
    if (!(await look.isVisible())) await press(me, { timeout: 1000 })
    await expect(look).toBeVisible({ timeout: 1000 })
  }).toPass()
  await press(look)
  await expect(page.getByRole('heading', { name: say('Creator_Center_Title') })).toBeVisible()

  // Asks the statistics from inside the page, so that the relative address and the page's cookies
  // apply. One query goes out in a list, and its total is the first entry of the answer.
  const countInvitations = () =>
    page.evaluate(async () => {
      const query = { action: 'creator_announcement_click', properties: { expr: '1 == click_behaviour' } }
      const reply = await fetch('/api/resources/statistic/v1/user-behaviour', {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify([query]),
      })
      return (await reply.json()).data[0].totalValue
    })
  // The click may be recorded a little after the page has changed, hence the polling.
  await expect.poll(countInvitations).toBe(1)
})
