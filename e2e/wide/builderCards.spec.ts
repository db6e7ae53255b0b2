/*
 * Sets up an app in the builder, reloads to see that the choices were kept, and then deletes and
 * undoes. It is one long journey in which later steps need the earlier ones: the locators made
 * while choosing serve again after the reload, and the title written there names the input that is
 * deleted. Undoing is tried both with the button and with the keys.
 */
import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

test('what a creator chooses for an app is there for its people, and after a reload', async ({ page }) => {
  await signIn(page, { like: 'plus' })
  await page.goto('/build')
  // What is new in the builder lies over it until it was read.
  await press(page.getByRole('button', { name: say('Build_Upgrade_Close_Button') }))
  await press(page.getByRole('button', { name: say('FormV2_Image_Name') }))
  const settings = page.getByRole('button', { name: say('FormV2_Image_Feature_Extract') })
  // Button and dialog carry the same name, and the role tells them apart.
  const panel = page.getByRole('dialog', { name: say('FormV2_Image_Feature_Extract') })
  const chooser = page.waitForEvent('filechooser')
  await press(page.getByRole('button', { name: say('FormV2_Image_Upload') }))
  await (await chooser).setFiles('web_offline/public/images/network_error.png')
  // A picture of which nothing is taken would change nothing.
  await expect(panel).toBeVisible()
  await page.keyboard.press('Escape')
  const whose = page.getByRole('switch', { name: say('Build_BuildPage_UserUpload_Tab') })
  await press(whose)
  // isHidden answers at once, without waiting. The settings are pressed just in case the panel
  // isn't there already.
  if (await panel.isHidden()) await press(settings)
  await press(panel.getByRole('button', { name: say('Build_BuildPage_Pose') }))
  await page.keyboard.press('Escape')
  const pose = page.getByRole('button', { name: `${say('Build_BuildPage_Pose')} 7` })
  await expect(pose).toBeVisible()

  // What people are asked for is written where they will read it.
  const titles = page.getByRole('textbox', { name: say('Build_BuildPage_EditYourTitle_Tooltip') })
  await titles.fill('How you dance')
  await titles.press('Enter')
  // The name of the button goes on after its title, so the pattern is open at the end and still
  // fits once a size is chosen. The style below works the same way.
  const size = page.getByRole('button', { name: new RegExp(`^${say('FormV2_Size_Size')}`) })
  await press(size)
  await press(page.getByRole('button', { name: /^16:9/ }))
  const style = page.getByRole('button', { name: new RegExp(`^${say('FormV2_Style_Pre_Title')}`) })
  await press(style)
  const library = page.getByRole('dialog', { name: say('FormV2_Style_Pre_Title') })
  await library.getByRole('searchbox').fill('chalk pastel')
  await press(library.getByRole('button', { name: `${say('FormV2_Style_Select')}: Chalk Pastel` }))
  await page.keyboard.press('Escape')
  await expect(library).toBeHidden()

  // Reloading before this notice could lose the latest choices.
  await expect(page.getByText(say('Build_BuildPage_AutoSaved'))).toBeVisible()
  await page.reload()
  await expect(whose).toBeChecked()
  await expect(pose).toBeVisible()
  await expect(titles).toHaveValue('How you dance')
  await expect(size).toContainText('16:9')
  await expect(style).toContainText('Chalk Pastel')

  // One press too many takes nothing away.
  await press(page.getByRole('button', { name: `${say('Common_Delete_Action')}: How you dance` }))
  await expect(pose).toBeHidden()
  // The button must bring back the whole input, including the pose that was set for it.
  await press(page.getByRole('button', { name: say('Workflow_NodeDetail_Canvas_Tips_Undo') }))
  await expect(pose).toBeVisible()
  // ControlOrMeta is Meta on macOS and Control elsewhere. The input that the button restored is
  // expected to go again, and the next steps begin without it.
  await page.keyboard.press('ControlOrMeta+z')
  await expect(pose).toBeHidden()

  // Nor does closing an input while one writes elsewhere.
  await press(page.getByRole('button', { name: say('FormV2_Desc_UserInput') }))
  await press(page.getByRole('menuitem', { name: say('FormV2_Desc_Type_Title_Radio') }))
  await page.keyboard.press('Escape')
  // A text field that has the focus may take the undo keys for its own typing, so it gives the
  // focus up before the input is closed.
  await page.getByRole('textbox', { name: say('Build_BuildPage_Describe') }).blur()
  // There is no name to go by, so an attribute marks the button. The expectations below need it to
  // match a single element.
  const close = page.locator('[data-chip-tool]')
  await press(close)
  await expect(close).toBeHidden()
  await page.keyboard.press('ControlOrMeta+z')
  await expect(close).toBeVisible()

  // Where more than one word is lost, a button says so.
  await titles.fill('How you travel')
  await titles.press('Enter')
  await press(close)
  await press(page.getByRole('button', { name: say('Workflow_NodeDetail_Canvas_Tips_Undo') }))
  // It is the text that counts here: an input that came back with an empty title would fail.
  await expect(titles).toHaveValue('How you travel')
})
