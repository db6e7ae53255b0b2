import { expect, test } from '@playwright/test'
import { makePicture } from './makePicture'
import { say } from './say'
import { signIn } from './signIn'

const SLOW = { timeout: 30_000 }
const WORDS = 'It sails on Mondays only.'

test('a picture becomes a post, whose words outlive Back, and goes again', async ({ page }) => {
  test.slow()
  await signIn(page, 'plus@example.com')
  await makePicture(page)
  const post = page.getByRole('button', { name: say('PostPublishPage_Post_Button'), exact: true })
  const words = page.getByRole('textbox', { name: say('PostPublishPage_Initial_Text') })

  await post.last().tap()
  await words.fill(WORDS)
  await page.goBack()
  await expect(words).toBeHidden()
  await post.last().tap()
  await expect(words).toHaveValue(WORDS)
  await post.last().tap()
  const publish = page.getByRole('button', { name: say('Business_Publish_Action'), exact: true })
  await page.route('**/api/resources/v1/posts/create', route => route.abort(), { times: 1 })
  await publish.tap()
  await expect(page.getByText(say('PostDetails_Post_Failure_Toast'))).toBeVisible()
  await expect(words).toHaveValue(WORDS)
  await post.last().tap()
  await publish.tap()
  await expect(page.getByText(say('PostPublishPage_PostSuccess_Title_Toast'))).toBeVisible()
  await expect(words).toBeHidden()

  await page.goBack()
  await page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }).tap()
  await page.getByRole('tab', { name: say('Profile_Posts_Text') }).tap()
  const card = page.getByRole('tabpanel').getByText(WORDS)
  await card.tap(SLOW)
  await expect(page.getByRole('heading', { name: say('Comment_Title') })).toBeVisible(SLOW)
  const address = page.url()

  await page.getByRole('button', { name: say('Business_More_Action'), exact: true }).tap()
  const remove = page.getByRole('button', {
    name: say('PostDetails_More_DeletePopup_Delete_Button'),
    exact: true,
  })
  await remove.tap()
  await page
    .getByRole('dialog', { name: say('PostDetails_More_DeletePopup_Title') })
    .locator(remove)
    .tap()
  await expect(card).toHaveCount(0)
  await page.goto(address)
  await expect(page.getByText(say('Message_PostDeleted_Type'))).toBeVisible(SLOW)
})
