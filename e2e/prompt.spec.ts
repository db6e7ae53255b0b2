import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const PROMPT = 'A quiet harbour with a red boat, low tide, pale morning light'

const sheet = (page: Page) => page.getByRole('dialog', { name: say('Remix_Describe_Title') })
const words = (page: Page) => sheet(page).getByRole('textbox')
const settings = (page: Page) => page.getByRole('dialog', { name: say('Remix_Describe_Var_Edit_Title') })
const button = (page: Page, name: Parameters<typeof say>[0]) =>
  page.getByRole('button', { name: say(name), exact: true })

test('a prompt is changed with its inputs, and stays however it is left', async ({ page }) => {
  await signIn(page, 'plus@example.com')
  await button(page, 'Vavuze_Home_Tab').tap()
  await page.getByText('Harbour in Blue').first().tap()
  await button(page, 'Remix_Entry').tap(SLOW)
  await button(page, 'Remix_Begin').tap(SLOW)
  const card = page.getByText(PROMPT)
  await card.tap(SLOW)

  // What was typed last is there after going back.
  await expect(words(page)).toBeFocused()
  await page.keyboard.type(' at sea')
  await page.goBack()
  await expect(card).toContainText('white paper at sea')

  await card.tap()
  const chip = words(page).getByRole('button')
  await chip.tap()
  await button(page, 'FormV2_Desc_Type_Title_Input').tap()
  await settings(page).getByRole('textbox').first().fill('a boat, red or green')
  await page.goBack()
  await expect(chip).toHaveText('a boat, red or green')

  // An input that comes back has all its options.
  await chip.tap()
  await button(page, 'Remix_Describe_Remove_button').tap()
  await button(page, 'Remix_Describe_Remove').tap()
  await expect(chip).toHaveCount(0)
  await expect(words(page)).toContainText('with a boat, red or green, low tide')
  await words(page).press('Control+z')
  await chip.tap()
  await expect(button(page, 'FormV2_Desc_Type_Title_Radio')).toBeVisible()
  await expect(settings(page).getByRole('textbox')).toHaveText([
    'a boat, red or green',
    'two sleepy tugboats',
    'a bathtub with a sail',
  ])
  await page.goBack()

  // No app is without a prompt.
  await words(page).press('Control+a')
  await page.keyboard.press('Backspace')
  await expect(words(page)).toHaveText('')
  await button(page, 'Remix_Anim3_Button_Finish').tap()
  await expect(card).toContainText('white paper')
})
