/*
 * Two ways lead from an empty builder to a published app: one test writes a prompt with a choice
 * in it, the other joins nodes on a board. Both hand the finished draft to tryAndPublish, and the
 * first opens the path it returns on a phone. What happens there, a like and a run, must reach the
 * creator's page, which therefore stays open meanwhile. Within a test each step builds on what the
 * steps before it left on the page.
 */
import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { openPhone } from './openPhone'
import { tryAndPublish } from './tryAndPublish'

test('an app is built from words, tried, published, and run by somebody on a phone', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page, { like: 'plus' })
  const gotIt = page.getByRole('button', { name: say('Build_Upgrade_Close_Button') })
  // Playwright calls this whenever the button is in the way of an action or a check, so no later
  // step has to expect it. The short timeout keeps a button that has already gone from holding up
  // the test.
  await page.addLocatorHandler(gotIt, () =>
    // The click that it comes over may have closed it.
    press(gotIt, { timeout: 2000 }).catch(() => {}),
  )
  await page.goto('/build')
  const prompt = page.getByRole('textbox', { name: say('Build_BuildPage_Describe') })
  await prompt.click()
  await page.keyboard.type('A lighthouse in ')
  await press(page.getByRole('button', { name: say('FormV2_Desc_UserInput'), exact: true }))
  await press(page.getByRole('menuitem', { name: say('FormV2_Desc_Type_Title_Radio') }))
  // The label of the new choice is selected as a whole first, so that the typing replaces it
  // instead of adding to it. ControlOrMeta is Command on a Mac and Control elsewhere.
  await page.keyboard.press('ControlOrMeta+a')
  await page.keyboard.type('thick fog')
  await page.keyboard.press('Enter')
  // What people will see stands beside it at once.
  const answer = page.getByRole('region', { name: say('Build_BuildPage_PreviewApp_Title') })
  await expect(answer.getByText('thick fog')).toBeVisible()
  const path = await tryAndPublish(page, 'Fog & Lamp')

  const { phone, name } = await openPhone(browser, baseURL)
  await phone.goto(path)
  await press(phone.locator('footer').getByRole('button', { name: say('Business_Like_Action') }))
  await press(phone.getByRole('button', { name: 'thick fog', exact: true }))
  // The wait begins before the press and is awaited after it. Begun later, it could miss a quick
  // answer and hang.
  const run = phone.waitForResponse('**/images/generate')
  await press(phone.getByRole('button', { name: say('Creator_Create_Action') }).last())
  expect((await (await run).json()).code).toBe(0)
  await phone.close()

  // Its page hears of the approval, too.
  const share = page.getByRole('button', { name: new RegExp(`^${say('Business_Share_Action')}`) }).first()
  await expect(share).toBeEnabled()

  // Its creator hears of it without looking for it.
  const creator = page.getByRole('banner').locator('a[href*="/user/"]')
  await expect(creator.locator('[class*="dot"]')).toBeVisible()
  await creator.hover()
  await press(page.getByRole('button', { name: say('Message_MessageList_Title') }))
  const like = page.getByRole('article').filter({ hasText: say('Message_LikedYourCreator_Type') })
  // The name comes from openPhone, so a like by somebody else does not pass for this one.
  await expect(like.filter({ hasText: name })).toBeVisible()
})

test('a workflow is drawn from an empty board, shows each step at work, and is published', async ({
  page,
}) => {
  await signIn(page, { like: 'plus' })
  await page.goto('/build-flow')
  const board = page.getByRole('region', { name: say('Workflow_Flow_Board_Label') })
  const palette = board.getByRole('navigation')
  await press(palette.getByRole('button', { name: say('Workflow_NodeName_TextInput') }))
  await press(palette.getByRole('button', { name: say('Workflow_NodeName_ImageOutput') }))
  const words = page.getByRole('region', { name: say('Build_BuildPage_Describe') })
  await press(words.getByRole('button', { name: say('Workflow_Flow_Add_Action') }))
  // The brace opens the menu from which the next press takes the input node.
  await page.keyboard.type('A small boat called {')
  await press(page.getByRole('menuitem', { name: say('Workflow_NodeName_TextInput') }))
  // One writes on behind it.
  await page.keyboard.type(' at dawn')
  // Between the two pieces of typed text stands the reference, whose label ends in 1, the number
  // of the first text input.
  await expect(words.getByRole('textbox')).toHaveText(/called\s+.*1\s+at dawn$/)
  // A press too many takes nothing away.
  await press(words.getByRole('button', { name: say('Common_Delete_Action'), exact: true }))
  await press(words.getByRole('button', { name: say('Workflow_Flow_Add_Action') }))
  await expect(words.getByRole('textbox')).toHaveText(/called\s+.*1\s+at dawn$/)
  const step = board.getByRole('article').last()
  // A line leads there now.
  await expect(step.getByTitle(`${say('Workflow_NodeName_TextInput')}1`)).toBeVisible()
  await press(board.getByRole('button', { name: say('Workflow_Flow_Node_MarkFinal') }))
  await press(board.getByRole('button', { name: `${say('Workflow_NodeName_TextInput')}1` }).last())
  await page.getByRole('textbox', { name: say('Text_Example_List_Extra_Title') }).fill('Her name')
  // What is just being written is there, too.
  await page.reload()
  const preview = page.getByRole('region', { name: say('Build_BuildPage_PreviewApp_Title') })
  await preview.getByRole('textbox', { name: 'Her name' }).fill('Maybe Tomorrow')
  // A click on the heading takes the focus out of the field before the app is tried.
  await preview.getByRole('heading').first().click()
  await tryAndPublish(page, 'Name a Boat')
})
