import { expect, test } from '@playwright/test'
import { press } from '../press'
import { signIn } from '../signIn'
import { createButton } from './createButton'

const APP = 'Harbour in Blue'

test('somebody at a desk chooses an app, runs it and finds the way back', async ({ page }) => {
  const { client } = await signIn(page)
  await page.goto('/')
  const card = page.getByRole('link', { name: APP }).first()
  await press(card)
  await expect(page.getByRole('heading', { name: APP })).toBeVisible()
  const run = page.waitForResponse('**/images/generate')
  // Some click twice wherever they click.
  await createButton(page).dblclick({ delay: 100 })
  expect((await (await run).json()).code).toBe(0)
  const countResults = async () =>
    (await client.ask<{ list: unknown[] }>('GET /api/resources/v1/task/task-pend/list')).data.list.length
  await expect.poll(countResults).toBe(1)
  await page.goBack()
  await expect(card).toBeVisible()
  expect(await countResults()).toBe(1)
})
