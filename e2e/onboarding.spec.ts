/*
 * Walks through the first visit of a new user, from the onboarding dialog on the home page to a
 * first result, a refused run and a shared link. The first two tests share tryApp, which meets the
 * countdown, the plan offers and the file chooser in the order in which the page brings them up.
 * Each test then checks what is left on the screen.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'

const PHOTO = 'web_offline/public/images/network_error.png'

const onboarding = (page: Page) => page.getByRole('dialog', { name: say('Onboarding_Title') })

/** A plan is offered first, and once more, cheaper, to who closes that. Then it goes on without one. */
async function declinePlans(page: Page) {
  const decline = (title: string) =>
    press(page.getByRole('dialog', { name: title }).getByRole('button', { name: say('Common_Close_Action') }))
  await decline('Lunor Standard')
  await decline(say('Commercial_LowPriceUpgrade_Leaving'))
}

async function tryApp(page: Page) {
  await page.goto('/')
  await press(onboarding(page).getByRole('button', { name: 'You, in felt' }))
  // It counts down first.
  const button = onboarding(page).getByRole('button', {
    name: say('Onboarding_Generate_Button'),
    exact: true,
  })
  await expect(button).toBeEnabled()
  await press(button)
  // Listening starts before the offers are closed, since an event that fires earlier would be
  // missed. It is awaited only after them, because the chooser comes once they are declined.
  const chooser = page.waitForEvent('filechooser')
  await declinePlans(page)
  await (await chooser).setFiles(PHOTO)
}

test('one photo gives a new user their first result, and a bubble shows where it will be', async ({
  page,
}) => {
  await tryApp(page)
  const guide = page.getByText(say('Task_Guide_Bubble'))
  await expect(guide).toBeVisible()
  // The bubble has to be seen first: toBeHidden also passes for something that was never drawn.
  await expect(guide).toBeHidden()
  await expect(onboarding(page)).toBeHidden()
  await expect(page.getByRole('button', { name: say('Tasks_RecentPage_Title') }).locator('img')).toBeVisible()
})

test('a run that the server refuses leads on to the home page', async ({ page }) => {
  // The refusal travels in the body of an answer with status 200, and its msg has to reach the
  // screen.
  await page.route('**/images/generate', route =>
    route.fulfill({ json: { code: 500, msg: 'Not now', data: null } }),
  )
  await tryApp(page)
  await expect(page.getByText('Not now')).toBeVisible()
  await expect(onboarding(page)).toBeHidden()
})

test('a shared link shows a new user what was shared, and the onboarding waits for the home page', async ({
  page,
}) => {
  await page.goto('/boat7')
  await expect(page.locator('#globalLoading')).toHaveCount(0)
  await expect(page.getByRole('heading', { name: 'Harbour in Blue' })).toBeVisible()
  await expect(onboarding(page)).toHaveCount(0)

  await page.goto('/')
  await expect(onboarding(page)).toBeVisible()
})
