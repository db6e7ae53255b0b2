import { expect, type Page, test, type WebSocketRoute } from '@playwright/test'

const SLOW = { timeout: 30_000 }

/** A guest who has skipped the onboarding opens the app with one text field and runs it. */
async function runBoatApp(page: Page) {
  await page.addInitScript(() => {
    const state = { skipButtonClickIsRead: true }
    localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
  })
  await page.goto('/')
  await expect(page.getByRole('status', { name: /Your credits: [1-9]/ })).toBeVisible(SLOW)
  await page.getByText('Harbour in Blue').first().tap(SLOW)
  const app = page.getByRole('dialog')
  await app.getByRole('button', { name: 'a red boat' }).tap()
  await app.getByRole('button', { name: 'Create' }).tap()
  await expect(page.getByRole('button', { name: 'Look around meanwhile' })).toBeVisible(SLOW)
}

test('a picture is made while the user looks around', async ({ page }) => {
  await runBoatApp(page)
  await page.getByRole('button', { name: 'Look around meanwhile' }).tap()
  const entrance = page.getByRole('dialog').getByRole('button', { name: 'Recent results' })
  await expect(entrance.locator('img')).toBeVisible(SLOW)
  await page.reload()
  await expect(page.getByRole('button', { name: 'Recent results' }).first().locator('img')).toBeVisible(SLOW)
})

test('a result arrives although the realtime connection broke during the run', async ({ page }) => {
  const connections: WebSocketRoute[] = []
  let isBroken = false
  await page.routeWebSocket(/socket\.io/, connection => {
    if (isBroken) return void connection.close()
    connection.connectToServer()
    connections.push(connection)
  })
  await runBoatApp(page)
  isBroken = true
  for (const connection of connections) await connection.close()
  await expect(page.getByRole('button', { name: 'Look around meanwhile' })).toBeHidden({ timeout: 50_000 })
})
