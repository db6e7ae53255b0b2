/*
 * Edits the prompt of a remix whose inputs sit as buttons inside the text. openRemix forks a
 * publication for a new account; the test then types, changes an input, removes it, undoes that
 * and empties the prompt. After each way of leaving, the card behind the sheet or the input itself
 * shows what was kept.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipRemixGuide } from './skipRemixGuide'
import { takeAim } from './takeAim'

/** "Starring the Cat", whose prompt has two inputs. */
const PUBLICATION = '1840000000000000099'

const sheet = (page: Page) => page.getByRole('dialog', { name: say('Remix_Describe_Title') })
const words = (page: Page) => sheet(page).getByRole('textbox')
const settings = (page: Page) => page.getByRole('dialog', { name: say('Remix_Describe_Var_Edit_Title') })
const button = (page: Page, name: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: say(name), exact: true })

/** Back to the prompt, as soon as one can tap there. */
async function leaveSettings(page: Page) {
  await page.goBack()
  await expect(settings(page)).toHaveCount(0)
  await takeAim(page)
}

/** On a busy machine a tap can be lost while the sheet before is still leaving. */
async function openSettings(page: Page, chip: Locator) {
  await expect(settings(page)).toHaveCount(0)
  // The whole block repeats until it passes. It looks before it taps, so that settings which
  // opened late aren't tapped again, and the short timeouts leave time for further attempts.
  await expect(async () => {
    if (!(await settings(page).isVisible())) await press(chip, { timeout: 2000 })
    await expect(settings(page)).toBeVisible({ timeout: 2000 })
  }).toPass()
}

async function openRemix(page: Page) {
  const { client } = await signIn(page)
  const fork = `POST /api/community/v1/publications/${PUBLICATION}/fork`
  // The fork is made by a request, and its answer names the copy to open, so the test edits an app
  // of its own.
  const { data } = await client.ask<ApplicationDetail>(fork)
  await skipRemixGuide(page)
  await page.goto(`/remix/${data.shortId}`)
}

test('a prompt is changed with its inputs, and stays however it is left', async ({ page }) => {
  await openRemix(page)
  const card = page.getByText('Web comic panel').first()
  await press(button(page, 'Remix_Describe_Title'))

  // What was typed last is there after going back.
  await expect(words(page)).toBeFocused()
  // The keys go to whatever has the focus, so the focus is awaited first.
  await page.keyboard.type(', at sea')
  await page.goBack()
  await expect(card).toContainText('Dinner was at six., at sea')

  await press(button(page, 'Remix_Describe_Title'))
  // This stands for whichever input is last at the time. While the second one is removed it would
  // mean the first, until undo brings the other back.
  const chip = words(page).getByRole('button').last()
  await openSettings(page, chip)
  await press(button(page, 'FormV2_Desc_Type_Title_Input'))
  const options = settings(page).getByRole('textbox')
  await options.first().fill('Ham, again?')
  await leaveSettings(page)
  await expect(chip).toHaveText('Ham, again?')

  // An input that comes back has all its options.
  await openSettings(page, chip)
  await press(button(page, 'Remix_Describe_Remove_button'))
  await press(button(page, 'Remix_Describe_Remove'))
  await expect(words(page).getByRole('button')).toHaveCount(1)
  // The input is gone, but its current text stays behind as plain words.
  await expect(words(page)).toContainText('speech bubble: Ham, again?, at sea')
  await words(page).press('Control+z')
  await openSettings(page, chip)
  await expect(button(page, 'FormV2_Desc_Type_Title_Radio')).toBeVisible()
  // Undo restores the list with the changed first option, though the input was showing as a text
  // field when it was removed.
  await expect(options).toHaveText(['Ham, again?', 'Is this seat free?', 'I can explain.'])
  await leaveSettings(page)

  // No app is without a prompt.
  await words(page).press('Control+a')
  await page.keyboard.press('Backspace')
  await expect(words(page)).toHaveText('')
  await press(button(page, 'Remix_Anim3_Button_Finish'))
  // Finishing with an empty text keeps the earlier prompt.
  await expect(card).toContainText('Web comic panel')
})
