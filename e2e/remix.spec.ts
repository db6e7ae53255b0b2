/*
 * Walks through the remix editor in a browser and compares what it shows with what the server has
 * stored. The first test takes one copy from the app's page through a changed prompt, a reload, a
 * cancelled leave and a confirmed one, after which its address opens nothing. The second writes
 * while offline and expects the words both on the page and on the server. Both work at an address
 * ending in the copy's id, which readForm relies on.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipRemixGuide } from './skipRemixGuide'

const button = (page: Page, key: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: say(key), exact: true })
const close = (page: Page) => button(page, 'Common_Back_Action').last()

/** What the server has of the app whose editor is open. */
const readForm = (page: Page) =>
  page.evaluate(async () => {
    // The id comes from the address, so this only works while the page is still at the editor.
    const id = location.pathname.split('/').at(-1)
    const reply = await fetch(`/api/resources/v1/applications/${id}`)
    // Without data or a form this is an empty string, in which a poll finds nothing and asks
    // again.
    return (await reply.json()).data?.form ?? ''
  })

test('a copy of an app gets another prompt, which is saved at once and only deleted on request', async ({
  page,
}) => {
  await skipRemixGuide(page)
  await signIn(page, { runs: 3 })
  await page.goto('/1840000000000000039')
  await press(button(page, 'Remix_Entry'))
  await press(button(page, 'Remix_Begin'))
  await expect(page).toHaveURL(/\/remix\/\w+$/)

  const prompt = button(page, 'Remix_Describe_Title')
  await press(prompt, { trial: true })
  // Looks asleep, and says why.
  await press(button(page, 'Remix_Try_App'), { force: true })
  await expect(page.getByText(say('Remix_Video_Reminder'))).toBeVisible()

  await press(prompt)
  // End puts the cursor behind the existing words, so the new one is added to them.
  await page.getByRole('textbox').press('End')
  await page.keyboard.type(' lighthouse')
  await press(button(page, 'Remix_Anim3_Button_Finish'))
  // Nothing on the page is waited for here; the server is asked until the word has arrived.
  await expect.poll(() => readForm(page)).toContain('lighthouse')
  await expect(button(page, 'Remix_Try_App')).toBeEnabled()

  const address = page.url()
  await page.reload()
  await expect(page.getByText('lighthouse')).toBeVisible()
  // Back has to ask before it leaves. After a cancel the question is gone and the address is the
  // same as before.
  await page.goBack()
  await press(button(page, 'Remix_Leave_Cancel'))
  await expect(button(page, 'Remix_Leave_Cancel')).toBeHidden()
  await expect(page).toHaveURL(address)
  await press(close(page))
  await press(button(page, 'Remix_Leave_Still_Leave'))
  await expect(page).not.toHaveURL(address)
  // Leaving for good removed the copy, so even its exact address only leads to a notice.
  await page.goto(address)
  await expect(page.getByRole('heading', { name: say('Remix_Visit_Disable_Toast') })).toBeVisible()
})

test('what was written without a connection is there after a reload', async ({ page }) => {
  await skipRemixGuide(page)
  const { client } = await signIn(page)
  const fork = 'POST /api/community/v1/publications/1840000000000000039/fork'
  // The copy is made by a request of the same account, which spares the taps the first test has
  // covered.
  const { data: copy } = await client.ask<{ id: string }>(fork)
  await page.goto(`/remix/${copy.id}`)
  await press(button(page, 'Remix_Describe_Title'))
  await page.getByRole('textbox').press('End')
  // The field is opened while there is still a connection, and the line is cut before the first
  // key, so these words can't reach the server yet.
  await page.context().setOffline(true)
  await page.keyboard.type(' lighthouse')
  // A reload without a connection is rejected, which must not end the test. It is needed to throw
  // away what the page holds in memory.
  await page.reload().catch(() => {})
  await page.context().setOffline(false)
  // The page that says there is no connection goes back by itself, and may come in between.
  await expect(async () => void (await page.goto(`/remix/${copy.id}`))).toPass()
  await expect(page.getByText('lighthouse')).toBeVisible()
  await expect.poll(() => readForm(page)).toContain('lighthouse')
})
