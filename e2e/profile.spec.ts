/*
 * Checks that a change made in one place shows in the others: deleted results, followed creators
 * and a deleted app. Each test signs in first, with as many results or apps as it needs, and acts
 * through the same buttons as a user. Locators are looked up anew at each use, so the same ones
 * serve before and after a change.
 */
import { expect, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { openProfile, signIn } from './signIn'

const LONG_PRESS_MS = 1200
const CREATOR = '1810000000000000010'

test('one sees one’s results on the own profile, and deletes two of them', async ({ page }) => {
  await signIn(page, { results: 6 })
  await openProfile(page)
  const drafts = page
    .getByRole('tabpanel', { name: say('Profile_Creations_Button') })
    .getByRole('button', { name: say('Common_Picture_Label') })
  await expect(drafts.first()).toBeVisible()
  // Read once the first draft is there, since count doesn't wait. The checks below are relative to
  // it, so they don't depend on how many the account has.
  const count = await drafts.count()

  // Each opens like any other result, and says how it was made.
  await press(drafts.first())
  await press(page.getByRole('button', { name: say('Result_Information') }))
  await expect(page.getByRole('heading', { name: say('Result_Information') })).toBeVisible()
  await expect(
    page.getByRole('button', { name: say('ResultPage_Recreate_short_Button'), exact: true }),
  ).toBeAttached()
  // One step closes the information, the other the result itself.
  await page.goBack()
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  // A tap would be too short, so the press is made by hand and held. It only starts the selection:
  // the second and third drafts are picked by the presses after it, which gives count - 2.
  await drafts.nth(1).dispatchEvent('pointerdown')
  await page.waitForTimeout(LONG_PRESS_MS)
  await drafts.nth(1).dispatchEvent('pointerup')
  await press(drafts.nth(1))
  await press(drafts.nth(2))
  await press(page.getByRole('button', { name: say('ImageDelete_ConfirmPopup_Button') }))
  await press(
    page
      .getByRole('dialog', { name: say('ImageDelete_MoreImages_Popup_Text1') })
      .getByRole('button', { name: say('ImageDelete_ConfirmPopup_Button') }),
  )
  await expect(drafts).toHaveCount(count - 2)
  // The question and the selection step back through the history as they end, which would cut off a reload.
  await expect.poll(() => page.evaluate(() => history.state?.popupDepth)).toBe(0)
  // Loading again shows that the deletion has outlived the page.
  await page.reload()
  await expect(drafts).toHaveCount(count - 2)
})

test('who is followed on their profile is followed on their apps too, and the other way round', async ({
  page,
}) => {
  await signIn(page)
  await page.goto(`/user/${CREATOR}`)
  const follow = page.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })
  await press(follow.first())
  await press(page.getByRole('heading', { name: 'Lead Character' }))
  const app = page.getByRole('dialog').last()
  await expect(app.getByRole('link', { name: 'Hana Sori' })).toBeVisible()
  // Hidden also holds for a page that isn't drawn yet, so the creator's link is awaited first.
  await expect(app.getByRole('button', { name: say('Discover_Follow_Tab'), exact: true })).toBeHidden()

  await page.goto('/boat7')
  await press(follow.first())
  // The button has to go before the page is left, which shows that the follow was taken in.
  await expect(follow).toHaveCount(0)
  await press(page.getByRole('link', { name: 'Inês Maré' }))
  // She may have followed back by then.
  const followed = ['Following_Button_Text', 'FollowPage_Friends_Text'] as const
  const [following, friends] = followed.map(key => page.getByRole('button', { name: say(key), exact: true }))
  // Either button will do. first keeps the check from failing when more than one matches.
  await expect(following.or(friends).first()).toBeVisible()
})

test('an app that its creator deletes leaves the lists below its page', async ({ page }) => {
  await signIn(page, { apps: 2 })
  await openProfile(page)
  await press(page.getByRole('tab', { name: say('Tab_Creator_Action') }))
  const apps = page.getByRole('tabpanel', { name: say('Tab_Creator_Action') }).getByRole('article')
  // The name is read before anything is deleted. first would mean the next app afterwards, whereas
  // a card found by its name can really vanish.
  const name = await apps.first().getByRole('heading').innerText()
  const card = apps.filter({ hasText: name })
  await press(card.getByRole('heading'))
  await press(page.getByRole('button', { name: say('Business_More_Action') }))
  await press(page.getByRole('button', { name: say('Common_Delete_Action') }))
  await press(
    page
      .getByRole('dialog')
      .last()
      .getByRole('button', { name: say('PostDetails_More_DeletePopup_Delete_Button') }),
  )
  await expect(card).toHaveCount(0)
  // Without this, an empty page would pass too: the list has to be on the screen for the missing
  // card to count.
  await expect(page.getByRole('tab', { name: say('Tab_Creator_Action') })).toBeVisible()
})
