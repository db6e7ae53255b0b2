/*
 * A script copied from an app's dialog is taken apart and its request is sent for real, first with
 * a living key and then after the key was deleted. Both times the same function runs with the same
 * copied values, so the key's removal is what makes the second answer differ.
 */
import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

test('the request that an app shows runs as it was copied, and is counted, until its key is gone', async ({
  context,
  page,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await signIn(page, { like: 'pro' })
  await page.goto('/hat05')
  await press(page.getByRole('button', { name: say('API_API_Action'), exact: true }))
  const dialog = page.getByRole('dialog')
  await press(dialog.getByRole('button', { name: say('Business_Create_Action') }))
  // The page shows the key masked, so the working one has to come from the clipboard.
  await expect(dialog.locator('pre')).toContainText(`"lunor-${'*'.repeat(26)}"`)
  await press(dialog.getByRole('button', { name: say('Common_Copy_Action') }))
  await expect(page.getByText(say('CreditsInvite_Copied_Validation'))).toBeVisible()

  const script = await page.evaluate(() => navigator.clipboard.readText())
  // Finds a line such as server = "..." and gives what stands between the quotes, or an empty
  // string if there is no such line.
  const readValue = (name: string) => script.match(new RegExp(`^${name} = "(.+)"$`, 'm'))?.[1] ?? ''
  // Takes the block from the opening brace to the first closing brace at the start of a line.
  // Inside it the variable appId is replaced by its quoted value, since the body is sent as text
  // and no script runs that could fill it in.
  const params = script.match(/^params = (\{.+?^\})/ms)?.[1].replace(': appId,', `: "${readValue('appId')}",`)
  const run = async () => {
    const address = `${readValue('server')}/open-api/v1/orvo/images/generate`
    const headers = { apiKey: readValue('apiKey'), 'Content-Type': 'application/json' }
    return (await page.request.post(address, { headers, data: params })).json()
  }
  expect(await run()).toMatchObject({ code: 0, data: { taskId: expect.any(String) } })

  await page.goto('/ai-image-generator-api')
  await press(page.getByRole('tab', { name: say('Commercial_PlanB_UseInfo_Title') }))
  await expect(page.getByRole('cell', { name: /hat05$/ })).toBeVisible()

  await page.goto('/?open=apikey')
  await press(dialog.getByRole('button', { name: say('Common_Delete_Action') }))
  const question = page.getByRole('dialog', { name: say('API_DeleteModal_Title') })
  await press(question.getByRole('button', { name: say('Common_Delete_Action') }))
  await expect(dialog.locator('code')).toHaveCount(0)
  expect((await run()).code).not.toBe(0)
})
