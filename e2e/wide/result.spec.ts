import { expect, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'

test('a result stands under its form, is sharpened there, and is one among the earlier ones', async ({
  page,
}) => {
  await signIn(page, { like: 'plus' })
  await page.goto('/boat7')
  await press(page.getByRole('button', { name: say('Creator_Create_Action') }).last())
  const result = page.getByRole('region', { name: say('Business_Result_Title') })
  const sharpen = result.getByRole('button', { name: say('ResultPage_Enhance_Button') })
  await press(sharpen)
  await expect(result.getByText(say('Business_ComingLoading_Text')).or(sharpen).first()).toBeHidden()
  await expect(result.getByRole('img', { name: 'Harbour in Blue' })).toBeVisible()

  await press(page.getByRole('button', { name: say('Tasks_RecentPage_Title') }).last())
  const history = page.getByRole('dialog', { name: say('Tasks_RecentPage_Title') })
  await expect(history.getByRole('img', { name: 'Harbour in Blue' })).toHaveCount(1)
  await press(history.getByRole('button', { name: 'Harbour in Blue' }))
  await expect(page.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
})
