import { expect, test } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const LONG_PRESS_MS = 1200
const CREATOR = '1810000000000000010'

test('one sees one’s results on the own profile, and deletes two of them', async ({ page }) => {
  await signIn(page, 'free@example.com')
  const drafts = page
    .getByRole('tabpanel', { name: say('Profile_Creations_Button') })
    .getByRole('button', { name: say('Common_Picture_Label') })
  await expect(drafts.first()).toBeVisible(SLOW)
  const count = await drafts.count()

  // Each opens like any other result, and says how it was made.
  await drafts.first().tap()
  await page.getByRole('button', { name: say('Result_Information') }).tap(SLOW)
  await expect(page.getByRole('heading', { name: say('Result_Information') })).toBeVisible()
  await expect(
    page.getByRole('button', { name: say('ResultPage_Recreate_short_Button'), exact: true }),
  ).toBeAttached()
  await page.goBack()
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  await drafts.nth(1).dispatchEvent('pointerdown')
  await page.waitForTimeout(LONG_PRESS_MS)
  await drafts.nth(1).dispatchEvent('pointerup')
  await drafts.nth(1).tap()
  await drafts.nth(2).tap()
  await page.getByRole('button', { name: say('ImageDelete_ConfirmPopup_Button') }).tap()
  await page
    .getByRole('dialog', { name: say('ImageDelete_MoreImages_Popup_Text1') })
    .getByRole('button', { name: say('ImageDelete_ConfirmPopup_Button') })
    .tap()
  await expect(drafts).toHaveCount(count - 2)
  // The question and the selection step back through the history as they end, which would cut off a reload.
  await expect.poll(() => page.evaluate(() => history.state?.popupDepth)).toBe(0)
  await page.reload()
  await expect(drafts).toHaveCount(count - 2, SLOW)
})

test('who is followed on their profile is followed on their apps too, and the other way round', async ({
  page,
}) => {
  test.slow()
  await signIn(page, 'pro@example.com')
  await page.goto(`/user/${CREATOR}`)
  const follow = page.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })
  await follow.first().tap(SLOW)
  await page.getByRole('heading', { name: 'Lead Character' }).tap()
  const app = page.getByRole('dialog').last()
  await expect(app.getByRole('link', { name: 'Hana Sori' })).toBeVisible(SLOW)
  await expect(app.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })).toBeHidden()

  await page.goto('/boat7')
  await follow.first().tap(SLOW)
  await expect(follow).toHaveCount(0)
  await page.getByRole('link', { name: 'Inês Maré' }).tap()
  await expect(
    page.getByRole('button', { name: say('Following_Button_Text'), exact: true }).first(),
  ).toBeVisible(SLOW)
})

test('an app that its creator deletes leaves the lists below its page', async ({ page }) => {
  await signIn(page, 'plus@example.com')
  await page.getByRole('tab', { name: say('Tab_Creator_Action') }).tap()
  const card = page.getByRole('article').filter({ hasText: 'Two Pets, One Sofa' })
  await card.getByRole('heading').tap(SLOW)
  await page.getByRole('button', { name: say('Business_More_Action') }).tap(SLOW)
  await page.getByRole('button', { name: say('Common_Delete_Action') }).tap()
  await page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: say('PostDetails_More_DeletePopup_Delete_Button') })
    .tap()
  await expect(card).toHaveCount(0)
  await expect(page.getByRole('tab', { name: say('Tab_Creator_Action') })).toBeVisible()
})
