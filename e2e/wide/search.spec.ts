/*
 * Searches from the bar, goes back and searches again, checking that the field, the address and
 * the page agree after each move.
 */
import { expect, test } from '@playwright/test'
import { say } from '../say'
import { signIn } from '../signIn'

test('the field in the bar searches, remembers, and says what the page was searched for', async ({
  page,
}) => {
  await signIn(page)
  await page.goto('/')
  const field = page.getByRole('searchbox')
  await field.fill('boat')
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(/\/search\?keyword=boat$/)
  await field.click()
  const ideas = page.getByRole('heading', { name: say('Search_Youmightlike_Text') })
  await expect(ideas).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(ideas).toBeHidden()
  await expect(page).toHaveURL(/boat$/)
  await page.goBack()
  // The field follows the address, so it is empty again on the start page, while the earlier
  // search is offered below it.
  await expect(field).toHaveValue('')
  await field.click()
  await page.getByRole('search').getByRole('button', { name: 'boat', exact: true }).click()
  await expect(page).toHaveURL(/\/search\?keyword=boat$/)
  await expect(field).toHaveValue('boat')

  // Unescaped, the & would end the keyword after zzqq, so the address has to carry it encoded;
  // searchParams decodes it for the comparison.
  await field.fill('zzqq & 50%')
  await field.press('Enter')
  await expect(page.getByText(say('App_No_Found'))).toBeVisible()
  expect(new URL(page.url()).searchParams.get('keyword')).toBe('zzqq & 50%')
  await page.goBack()
  await expect(page.locator('main:visible').getByRole('heading', { name: 'Harbour in Blue' })).toBeVisible()
})
