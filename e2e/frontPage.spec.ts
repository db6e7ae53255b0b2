import { expect, test } from '@playwright/test'
import { say } from './say'

test.use({ viewport: { width: 1280, height: 720 }, isMobile: false, hasTouch: false })

test('the front page shows the client on a phone, and every way behind it leads somewhere', async ({
  page,
}) => {
  await page.goto('/platform')
  const phone = page.frameLocator('iframe')
  await phone
    .getByRole('dialog')
    .getByRole('button', { name: say('Common_Close_Action') })
    .click()
  await phone.getByText('Harbour in Blue').first().click()
  await expect(phone.getByRole('button', { name: say('Creator_Create_Action') })).toBeVisible()
  const answers = await page.evaluate(() => {
    const links = [...document.querySelectorAll<HTMLAnchorElement>('li a')]
    return Promise.all(links.map(async ({ href }) => (await fetch(href)).ok))
  })
  expect(answers).toEqual([true, true, true, true, true])
})
