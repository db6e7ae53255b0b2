/*
 * Takes an app open in the builder through a trial run and the publishing dialog to its own page,
 * and hands back that page's path.
 */
import { expect, type Page } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'

/** Tries the open app and publishes it. Answers its address. */
export async function tryAndPublish(page: Page, name: string): Promise<string> {
  const button = (text: string) => page.getByRole('button', { name: text }).last()
  await press(button(say('Build_BuildPage_TryYourApp_Action')))
  const publish = page.getByRole('button', { name: say('Business_Publish_Action'), exact: true }).first()
  const next = button(say('Build_BuildPage_GoToPublish_Action'))
  // Until there is a result, publishing says so.
  await expect(async () => {
    // Presses only while the way on is not there, so a round that comes late does not press again.
    // The short limits let a round fail quickly and repeat.
    if (!(await next.isVisible())) await press(publish, { timeout: 2000 })
    await expect(next).toBeVisible({ timeout: 2000 })
  }).toPass()
  await press(next)
  const dialog = page.getByRole('dialog').last()
  await dialog.getByRole('textbox', { name: say('Build_BuildPage_Title_Label') }).fill(name)
  await press(dialog.getByRole('button', { name: say('Business_Publish_Action'), exact: true }))
  await expect(page.getByRole('heading', { name })).toBeVisible()
  return new URL(page.url()).pathname
}
