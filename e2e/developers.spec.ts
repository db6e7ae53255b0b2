/*
 * Follows an API key from its creation to its deletion, and checks at each stage whether a request
 * with that key is accepted. Two faults are ordered on the way: the answer to the creation gets
 * lost, and the first deletion is refused. The key read from the page is shared by all later
 * requests.
 */
import { expect, test } from '@playwright/test'
import { orderFault } from './orderFault'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'

test('a developer creates an API key that works until it is deleted', async ({ browser, baseURL }) => {
  // The developer pages are opened on the host without the prefix: app.localhost becomes
  // localhost, and the port stays.
  const page = await browser.newPage({ baseURL: baseURL?.replace('app.', '') })
  const { request } = page
  await signIn(page, { like: 'pro' })
  await page.goto('/ai-image-generator-api')
  await press(page.getByRole('button', { name: say('Commercial_PlanB_Hero_CTA_API_Keys_Button') }).first())
  const create = page.getByRole('button', { name: say('API_Create_Action') })
  // The page has to stand before the fault is ordered, so that it meets the creation.
  await create.waitFor()
  // Whoever hears nothing of a new key finds it all the same, and needs no second one.
  await orderFault(page, { path: 'v1/api_key', isAnswerLost: true })
  await press(create)

  const shown = page.getByRole('tabpanel').locator('code')
  // Hidden, the key shows its first five characters and 27 asterisks, 32 in all.
  await expect(shown).toHaveText(`lunor${'*'.repeat(27)}`)
  await press(page.getByRole('button', { name: say('API_ShowKey_Action') }))
  await expect(shown).not.toContainText('*')
  const apiKey = (await shown.textContent()) ?? ''
  // Spreading turns both storages into plain objects, so that every stored entry ends up in the
  // text that is searched for the key.
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(stored).not.toContain(apiKey)

  // Gives back the code of the answer: 0 means that the key was accepted.
  const ask = async () => {
    const data = { appId: 'boat7', cnet: [], description: [] }
    const reply = await request.post('/open-api/v1/orvo/images/generate', { headers: { apiKey }, data })
    return (await reply.json()).code
  }
  expect(await ask()).toBe(0)

  const remove = async () => {
    await press(page.getByRole('tabpanel').getByRole('button', { name: say('Common_Delete_Action') }))
    // The question before may just be leaving.
    await press(
      page
        .getByRole('dialog')
        .last()
        .getByRole('button', { name: say('Common_Delete_Action') }),
    )
  }
  await orderFault(page, { path: 'v1/api_key', code: 1, msg: 'Not now' })
  await remove()
  await expect(page.getByText(say('Build_Something_Wrong_Toast'))).toBeVisible()
  // A refused deletion must leave the key working.
  expect(await ask()).toBe(0)
  // This time nothing stands in the way, so the fault above must hit one request and no more.
  await remove()
  await expect(shown).toHaveCount(0)
  // The key is tried after it has left the list, when the deletion is through.
  expect(await ask()).not.toBe(0)
})
