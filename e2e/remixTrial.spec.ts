/*
 * Tries out a remix twice: once with words that make the run fail, once with a run that a reload
 * cuts short. The copy is made from within the page, for the guest the page has become by itself,
 * and its prompt is changed first. Afterwards the editor must lead to the result, and the app can
 * be published.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'
import { skipRemixGuide } from './skipRemixGuide'
import { takeAim } from './takeAim'

/** An app with one text field. */
const SOURCE = '1840000000000000014'

/**
 * The last match in the document is taken, as screens below may have a button of the same name.
 */
const button = (page: Page, key: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: new RegExp(`^${say(key)}`) }).last()

async function tryWith(page: Page, words: string) {
  await page.getByRole('textbox').last().fill(words)
  await takeAim(page)
  await press(button(page, 'Remix_Generate'))
}

test('a test that fails can be changed, and one that a reload interrupts counts all the same', async ({
  page,
}) => {
  await skipRemixGuide(page)
  await skipOnboarding(page)
  await page.goto('/')
  // Matches a count that begins with 1 to 9, such as 10, but not 0. The copy is asked for only
  // after the page has an account with credits.
  await expect(page.getByRole('button', { name: someCredits })).toBeVisible()
  // The function runs in the browser and can't see the constants of this file, so the id is handed
  // over as an argument.
  const copy = await page.evaluate(async id => {
    const reply = await fetch(`/api/community/v1/publications/${id}/fork`, { method: 'POST' })
    return (await reply.json()).data.id
  }, SOURCE)
  await page.goto(`/remix/${copy}`)
  await press(button(page, 'Remix_Describe_Title'))
  await page.getByRole('textbox').press('End')
  await page.keyboard.type(' lighthouse')
  await press(button(page, 'Remix_Anim3_Button_Finish'))
  await takeAim(page)

  await press(button(page, 'Remix_Try_App'))
  await tryWith(page, 'a boat that will fail')
  await expect(button(page, 'ResultPage_Recreate_Button')).toBeVisible()
  // Back leads to the form again, where tryWith replaces the words that failed.
  await press(button(page, 'Remix_Result_Back'))
  await tryWith(page, 'a red boat')
  // A busy machine may see the result first.
  const waiting = page.getByRole('heading', { name: say('Business_GenerateLoading_Text') })
  // Both may be visible at once, and an assertion accepts only one element, hence the first.
  await expect(waiting.or(button(page, 'Build_BuildPage_Publish_Action')).first()).toBeVisible()

  await page.reload()
  const card = page.getByRole('button', { name: say('Remix_Result'), exact: true })
  const results = page.getByRole('heading', { name: say('Remix_Result') })
  // Each round looks before it taps: if the last tap worked but was slow, another one isn't sent.
  // The short timeouts leave room for several rounds.
  await expect(async () => {
    // While its picture loads, the card takes no taps. What the last one has opened may take its time.
    if (!(await results.isVisible())) await press(card, { timeout: 2000 })
    await expect(results).toBeVisible({ timeout: 2000 })
  }).toPass()
  // The interrupted run counts as a successful test if it unlocks publishing.
  await expect(button(page, 'Build_BuildPage_Publish_Action')).toBeEnabled()
})
