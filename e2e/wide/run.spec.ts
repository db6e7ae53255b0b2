/*
 * Checks that asking for a run starts exactly as many as were meant: one for a double click, none
 * for a sign-in elsewhere, one for a sign-in where the run was asked for. Runs are counted by
 * asking the server through the account's client, so the screen can't hide an extra one.
 */
import { expect, type Page, test } from '@playwright/test'
import { createAccount } from '../createAccount'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { createButton } from './createButton'

const APP = 'Harbour in Blue'

test('somebody at a desk chooses an app, runs it and finds the way back', async ({ page }) => {
  const { client } = await signIn(page)
  await page.goto('/')
  const card = page.getByRole('link', { name: APP }).first()
  await press(card)
  await expect(page.getByRole('heading', { name: APP })).toBeVisible()
  // Waiting begins before the click, so that a quick answer is not missed.
  const run = page.waitForResponse('**/images/generate')
  // Some click twice wherever they click.
  await createButton(page).dblclick({ delay: 100 })
  expect((await (await run).json()).code).toBe(0)
  const countResults = async () =>
    (await client.ask<{ list: unknown[] }>('GET /api/resources/v1/task/task-pend/list')).data.list.length
  // Two clicks and one entry: the second click must not start another run.
  await expect.poll(countResults).toBe(1)
  await page.goBack()
  await expect(card).toBeVisible()
  expect(await countResults()).toBe(1)
})

test('a run that a visitor asked for starts once they have signed in, but not for somebody in another tab', async ({
  page,
}) => {
  const person = await createAccount({ credits: 9 })
  const dialog = (tab: Page) => tab.getByRole('dialog')
  async function signInAt(tab: Page) {
    await dialog(tab).getByLabel(say('Login_Email_Placeholder')).fill(person.email)
    await dialog(tab).getByLabel(say('Login_Password_Placeholder')).fill(person.password)
    await tab.keyboard.press('Enter')
    await expect(dialog(tab)).toBeHidden()
  }
  const countResults = async () =>
    (await person.client.ask<{ list: unknown[] }>('GET /api/resources/v1/task/task-pend/list')).data.list
      .length

  await page.goto('/boat7')
  await press(createButton(page))
  // A tab of the same context shares its cookies, so signing in here signs in the first tab, too.
  const other = await page.context().newPage()
  await other.goto('/search?keyword=boat')
  await press(other.getByRole('banner').getByRole('button', { name: say('Login_Login_Action') }))
  await signInAt(other)
  // The first tab's dialog closes without anybody touching it, and the run asked for there must
  // not start.
  await expect(dialog(page)).toBeHidden()
  expect(await countResults()).toBe(0)

  // Makes the browser a visitor's again. Cookies and local storage both go before the reload, so
  // that the page starts with neither.
  await page.context().clearCookies()
  await page.evaluate(() => localStorage.clear())
  await page.reload()
  await press(createButton(page))
  await signInAt(page)
  await expect.poll(countResults).toBe(1)
})
