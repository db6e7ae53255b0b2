/*
 * Searches for apps and people and checks that the search survives whatever interrupts it: opening
 * a result and coming back, a lost connection, a reload, another host. The word lives in the
 * address, so a reload or somebody else's browser shows the same results. The first test enters
 * through the home page and works inside the search dialog; the second starts at the search's own
 * address.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

/**
 * Replaces whatever was in the field. It counts on there being just one search field on the page.
 */
const find = async (page: Page, word: string) => {
  const field = page.getByRole('searchbox')
  await field.fill(word)
  await field.press('Enter')
}

test('a word finds apps and people, and everything is as it was when one comes back', async ({
  page,
  context,
}) => {
  await skipOnboarding(page)
  const discover = page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true })
  await page.goto('/')
  await press(discover)
  const entrance = page
    .locator('#root')
    .getByRole('button', { name: say('Common_Search_Placeholder'), exact: true })
  // Until the page is there, its place is held by another that looks the same.
  await expect(page.getByRole('article').first()).toBeVisible()
  await press(entrance)

  const search = page.getByRole('dialog', { name: say('Common_Search_Placeholder') })
  const field = search.getByRole('searchbox')
  const tab = (name: string) => search.getByRole('tab', { name })
  const goBack = () => press(search.getByRole('button', { name: say('Common_Back_Action') }))
  await expect(field).toBeFocused()
  await expect(search.getByText(say('Search_Youmightlike_Text'))).toBeVisible()
  await expect(search.getByRole('listitem').first()).toBeVisible()

  // Typed key by key and without Enter, to see what the page shows while somebody is still
  // writing.
  await field.pressSequentially('bo')
  await expect(search.getByText(say('Search_Hottoday_Text'))).toBeVisible()
  await field.press('Enter')
  const card = search.getByRole('article').filter({ hasText: 'Harbour in Blue' })
  await press(card.getByRole('button', { name: say('Business_Like_Action') }))
  await card.scrollIntoViewIfNeeded()
  // Measured after scrolling, which would otherwise move the card and spoil the comparison.
  const place = await card.boundingBox()
  await press(card.getByRole('link').first())
  await expect(page).toHaveURL(/\/boat7$/)
  await page.goBack()
  await expect(page).toHaveURL(/\/search\?keyword=bo$/)
  // The list may need a moment to return to its place, so position and size are read until they
  // match.
  await expect.poll(() => card.boundingBox()).toEqual(place)
  // The like was given before leaving, so it must not be lost when the list is shown again.
  await expect(card.getByRole('button', { name: say('Business_Like_Action') })).toHaveAttribute(
    'aria-pressed',
    'true',
  )

  await press(tab(say('Tab_Author_Action')))
  const follow = search.getByRole('button', { name: say('Discover_Follow_Tab') })
  await expect(follow.first()).toBeVisible()
  // The tapped button changes its name, and follow.first() would then find the next person. That
  // is why the new name is looked for.
  await press(follow.first())
  await expect(search.getByRole('button', { name: say('Following_Button_Text') })).toBeVisible()

  // Signs with a meaning in markup and addresses must count as plain words. Left as it is,
  // "&labelId=5" would become a parameter of its own.
  await find(page, '<b>qwxz&labelId=5')
  await expect(search.getByText(say('Search_Empty_Placeholder').split('.')[0]).first()).toBeVisible()
  await context.setOffline(true)
  // With its letters swapped, the word still has to find "Snow Globe for Two" below.
  await find(page, 'snwo glboe')
  await expect(search.getByRole('button', { name: say('Chatbot_Message_Try_Again') })).toBeVisible()
  await context.setOffline(false)
  // Nobody taps the button to try again: with the connection back, changing the tab is enough to
  // search for the same word.
  await press(tab(say('Tab_Creator_Action')))
  await expect(search.getByText('Snow Globe for Two')).toBeVisible()

  await goBack()
  // The latest word comes first among the past ones, even though its first search failed.
  await expect(search.locator('[data-term]').first()).toHaveText('snwo glboe')
  await goBack()
  // Closing the search gives the focus back to the button that opened it, which matters to those
  // who use a keyboard.
  await expect(entrance).toBeFocused()
})

test('a search outlives a reload, and its address shows the same to others', async ({ page }) => {
  const results = page.getByText('Snow Globe for Two')
  const field = page.getByRole('searchbox')
  await skipOnboarding(page)
  await page.goto('/search')
  // The field has to be there before find writes into it.
  await field.waitFor()
  await find(page, 'snwo glboe')
  await expect(results).toBeVisible()
  await page.reload()
  await expect(results).toBeVisible()
  const address = page.url()
  await press(page.getByRole('button', { name: say('Common_Back_Action') }))
  await expect(page.locator('[data-term]').first()).toHaveText('snwo glboe')

  // In a browser, where nobody is signed in.
  await page.goto(address.replace('app.', ''))
  await expect(results).toBeVisible()
  // The other host has no storage in common with the first, so the field can only have its word
  // from the address.
  await expect(field).toHaveValue('snwo glboe')
})
