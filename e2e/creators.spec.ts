import { expect, test } from '@playwright/test'
import { TestClient } from '../platform/testClient'
import { say } from './say'
import { enterAccount, signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }

// Requests outside of a page do not find `app.localhost`.
const others = new TestClient(`http://localhost:${process.env.E2E_PORT}`)

test('creators see what a day brought them, read how to go on, and begin the next app', async ({ page }) => {
  const email = 'basic@example.com'
  await signIn(page, email)
  const userId = await others.signIn(email)
  await others.ask('POST /platform/crowd', { apps: 1, user: email })
  await others.signIn('trial@example.com')
  const follow = (addition: boolean) => others.ask(`POST /api/interaction/v1/follow/${userId}`, { addition })
  // Whoever walks here again begins anew.
  await follow(false)
  await page.getByRole('button', { name: say('Commercial_PlanB_UseInfo_Balance_Setting') }).tap()
  await page.getByRole('button', { name: say('Creator_Center_Title') }).tap()
  const followers = page.getByRole('button', { name: say('Creator_Center_NewFollower') })
  const chart = page.getByRole('figure', { name: say('Creator_Center_NewFollower') })
  await followers.tap(SLOW)
  await expect(chart.getByRole('listitem')).toHaveCount(7)
  const before = Number((await followers.innerText()).match(/\d+/)?.[0])

  await follow(true)
  await page.reload()
  await followers.tap(SLOW)
  await expect(followers).toContainText(String(before + 1))
  await expect(chart.getByRole('listitem').last()).toContainText(String(before + 1))

  const guide = page.waitForEvent('popup')
  await page.getByRole('button', { name: say('Creator_Guide') }).tap()
  await expect((await guide).getByRole('heading', { name: 'Remix basics' })).toBeVisible(SLOW)
  await (await guide).close()

  await page
    .getByRole('button', { name: say('Remix_Entry'), exact: true })
    .first()
    .tap()
  await expect(page.getByRole('button', { name: say('Remix_Begin') })).toBeVisible(SLOW)
})

test('who looks for their apps before there are any is shown the way to the first one', async ({ page }) => {
  await signIn(page, 'limited@example.com')
  await page.getByRole('tab', { name: say('AppDetails_apps') }).tap()
  await page.getByRole('button', { name: say('Creator_Onboarding_Popup_Title1') }).tap(SLOW)
  await expect(page.getByRole('heading', { name: say('Creator_Center_Template') })).toBeVisible(SLOW)
})

test('apps are sent to the contest as long as it takes some', async ({ page }) => {
  const email = 'lite@example.com'
  await signIn(page, email)
  await others.ask('POST /platform/crowd', { apps: 2, user: email })
  await page.goto('/creatorActivity')
  await expect(page.getByRole('button', { name: say('Creator_Event_Page_Submitend') })).toBeDisabled(SLOW)
  await page.evaluate(() => window.setActivityEndDate?.('2999-01-01'))
  await expect.poll(() => page.evaluate(() => 'CREATOR_BANNER_CONFIG' in window)).toBe(true)
  await page.evaluate(() => window.CREATOR_BANNER_CONFIG?.setCreatorBannerDate('2999-01-01'))

  const submit = page.getByRole('button', { name: say('Creator_Event_Page_Submit1') })
  await submit.tap()
  const sheet = page.getByRole('dialog', { name: say('Creator_Event_Page_Choosefilter') })
  const apps = sheet.locator('[aria-pressed]')
  await expect(apps).toHaveCount(2)
  // Nothing is chosen yet.
  await submit.last().tap({ force: true })
  await expect(sheet).toBeVisible()
  for (const app of await apps.all()) await app.tap()
  await sheet.getByRole('button', { name: `${say('Creator_Event_Page_Submit1')} (2)` }).tap()
  await expect(page.getByText(say('Creator_Event_Page_Submitted1'))).toBeVisible()
  await expect(sheet).toBeHidden()
})

test('who may remix apps is led to the creator center, once', async ({ page }) => {
  // A second attempt needs somebody who has not been there yet.
  const [email, user_id] = [
    ['standard@example.com', '1810000000000000112'],
    ['mega@example.com', '1810000000000000110'],
  ][test.info().retry]
  const run = { theme: 'behaviour', action: 'generate_success', user_id, properties: {} }
  await others.ask(
    'POST /warehouse/events',
    [1, 2, 3].map(count => ({ ...run, distinct_id: `${user_id}-${count}` })),
  )
  const me = page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true })
  const look = page.getByRole('button', { name: say('Creator_Onboarding_Popup_Botton1') })
  await skipOnboarding(page)
  await page.goto('/')
  await me.tap(SLOW)
  await enterAccount(page, email)
  await expect(async () => {
    if (!(await look.isVisible())) await me.tap({ timeout: 1000 })
    await expect(look).toBeVisible({ timeout: 1000 })
  }).toPass()
  await look.tap()
  await expect(page.getByRole('heading', { name: say('Creator_Center_Title') })).toBeVisible(SLOW)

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
  await expect.poll(countInvitations, SLOW).toBe(1)
})
