import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

const TEST_TOOL = 68
const PHASES = 4
/** They need a result of one's own, a cheaper week or the list of the screen below, or stay until they are answered. */
const SPECIAL = [
  'TaskAction',
  'PostEditor',
  'VideoResolutionPopup',
  'FaceswapTikTokMode',
  'AppSlideDetailPopup',
  'EmojiResult',
  'EmojiAppResult',
  'AiBackground',
  'AiBackgroundResult',
  'PaidRetentionPopup',
  'FilterCustomPopup',
  'CustomizeBackground',
  'R18ConfirmPopup',
  'TestTool',
]

test('others have no test tool, and do not fetch it', async ({ page }) => {
  const files: string[] = []
  page.on('request', request => files.push(request.url()))
  await skipOnboarding(page)
  await page.goto('/')
  await expect(page.getByText('Harbour in Blue').first()).toBeVisible()
  await page.waitForLoadState('networkidle')
  await expect(page.getByRole('button', { name: 'Test tool' })).toHaveCount(0)
  expect(files.filter(url => /TestAids|TestTool/.test(url))).toEqual([])
})

for (let phase = 0; phase < PHASES; phase++) {
  test(`a tester opens every screen there is (${phase + 1} of ${PHASES})`, async ({ page }) => {
    await page.addInitScript(() => localStorage.setItem('openDevToolInProd', 'true'))
    await signIn(page, { like: 'plus', apps: 1 })
    await page.goto('/')
    await press(page.getByRole('button', { name: 'Test tool' }))
    await press(page.getByRole('button', { name: 'Screens' }))
    const tool = page.getByRole('dialog', { name: 'Test tool' })
    const choices = tool.locator('button[aria-pressed]', { hasNotText: 'still to come' })
    const names = (await choices.allTextContents()).map(text => text.replace(/\d+$/, ''))
    const failure = page.getByRole('heading', { name: say('Module_Loading_Failed_Toast') })

    for (const name of names.filter((_, index) => index % PHASES === phase)) {
      if (SPECIAL.includes(name)) continue
      await page.getByPlaceholder('Find a screen').fill(name)
      await press(choices.first())
      await press(page.getByRole('button', { name: 'Open the screen' }))
      const isOpen = () => page.evaluate(countOpen)
      await expect.poll(isOpen, name).toBeGreaterThan(1)
      await expect(failure, name).toHaveCount(0)
      // Some screens open another one on top.
      await expect
        .poll(() => page.evaluate(closeAbove, TEST_TOOL), { message: name, intervals: [400] })
        .toBe(true)
    }
  })
}

const countOpen = () =>
  window.popupStack?.usePopupStackStore.getState().stack.filter(({ visible }) => visible).length ?? 0

/** Answers whether nothing lies above any more; else closes what does. */
function closeAbove(id: number): boolean {
  const top = window.popupStack?.usePopupStackStore.getState().stack.at(-1)
  if (top?.id === id) return true
  // One that is on its way out goes by itself: asked again, the stack would close the tool.
  if (top?.visible) window.popupStack?.popStack().catch(() => {})
  return false
}
