import { expect, type Page, test } from '@playwright/test'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }

const find = async (page: Page, word: string) => {
  const field = page.getByRole('searchbox')
  await field.fill(word)
  await field.press('Enter')
}

test('a word finds apps and people, and everything is as it was when one comes back', async ({
  page,
  context,
  browser,
  baseURL,
}) => {
  await skipOnboarding(page)
  const discover = page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true })
  await page.goto('/')
  await discover.tap(SLOW)
  const entrance = page
    .locator('#root')
    .getByRole('button', { name: say('Common_Search_Placeholder'), exact: true })
  await entrance.tap()

  const search = page.getByRole('dialog', { name: say('Common_Search_Placeholder') })
  const field = search.getByRole('searchbox')
  const tab = (name: string) => search.getByRole('tab', { name })
  const goBack = () => search.getByRole('button', { name: say('Common_Back_Action') }).tap()
  await expect(field).toBeFocused(SLOW)
  await expect(search.getByText(say('Search_Youmightlike_Text'))).toBeVisible()
  await expect(search.getByRole('listitem').first()).toBeVisible()

  await field.pressSequentially('bo')
  await expect(search.getByText(say('Search_Hottoday_Text'))).toBeVisible()
  await field.press('Enter')
  const card = search.getByRole('article').filter({ hasText: 'Harbour in Blue' })
  await card.getByRole('button', { name: say('Business_Like_Action') }).tap()
  await card.scrollIntoViewIfNeeded()
  const place = await card.boundingBox()
  await card.getByRole('link').tap()
  await expect(page).toHaveURL(/\/boat7$/)
  await page.goBack()
  await expect(page).toHaveURL(/\/search\?keyword=bo$/)
  await expect.poll(() => card.boundingBox()).toEqual(place)
  await expect(card.getByRole('button', { name: say('Business_Like_Action') })).toHaveAttribute(
    'aria-pressed',
    'true',
  )

  await tab(say('Tab_Author_Action')).tap()
  const follow = search.getByRole('button', { name: say('Discover_Follow_Tab') })
  await expect(follow.first()).toBeVisible()
  await follow.first().tap()
  await expect(search.getByRole('button', { name: say('Following_Button_Text') })).toBeVisible()

  await find(page, '<b>qwxz&labelId=5')
  await expect(search.getByText(say('Search_Empty_Placeholder').split('.')[0]).first()).toBeVisible()
  await context.setOffline(true)
  await find(page, 'snwo glboe')
  await expect(search.getByRole('button', { name: say('Chatbot_Message_Try_Again') })).toBeVisible()
  await context.setOffline(false)
  await tab(say('Tab_Creator_Action')).tap()
  await expect(search.getByText('Snow Globe for Two')).toBeVisible()

  const shared = page.url()
  await goBack()
  const terms = search.locator('[data-term]')
  await expect(terms.first()).toHaveText('snwo glboe')
  await goBack()
  await expect(entrance).toBeFocused()
  await page.reload()
  await discover.tap(SLOW)
  await entrance.tap(SLOW)
  await expect(terms.first()).toHaveText('snwo glboe')
  await terms.first().tap()
  await expect(search.getByText('Snow Globe for Two')).toBeVisible()

  const visitor = await browser.newContext({ baseURL: baseURL?.replace('app.', '') })
  const visitorPage = await visitor.newPage()
  await visitorPage.goto(shared.replace('app.', ''))
  await expect(visitorPage.getByText('Snow Globe for Two')).toBeVisible(SLOW)
  await expect(visitorPage.getByRole('searchbox')).toHaveValue('snwo glboe')
  await visitor.close()
})
