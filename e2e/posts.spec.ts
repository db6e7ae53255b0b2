/*
 * Takes one post through its whole life with two people. The author writes it, fails to send it,
 * sends it again and finds it on the profile; a visitor in a second browser context likes and
 * answers it. The author then sees both and deletes it, after which its address tells the visitor
 * so. The steps build on each other, so their order can't change.
 */
import { expect, test } from '@playwright/test'
import { makePicture } from './makePicture'
import { orderFault } from './orderFault'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

const WORDS = 'It sails on Mondays only.'
const ANSWER = 'And on Tuesdays?'
const like = say('Business_Like_Action')

test('a picture becomes a post, which others like and answer until it goes again', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page)
  await makePicture(page)
  const post = page.getByRole('button', { name: say('PostPublishPage_Post_Button'), exact: true })
  const words = page.getByRole('textbox', { name: say('PostPublishPage_Initial_Text') })

  await press(post.last())
  await words.fill(WORDS)
  // Leaving the editor must not lose the words: they are there again when it reopens.
  await page.goBack()
  await expect(words).toBeHidden()
  await press(post.last())
  await expect(words).toHaveValue(WORDS)
  // With the editor open, the last button of this name is the one that leads on to publishing.
  await press(post.last())
  const publish = page.getByRole('button', { name: say('Business_Publish_Action'), exact: true })
  // Only the first request is cut off, before it reaches the server; the next attempt passes.
  await page.route('**/api/resources/v1/posts/create', route => route.abort(), { times: 1 })
  await press(publish)
  await expect(page.getByText(say('PostDetails_Post_Failure_Toast'))).toBeVisible()
  await expect(words).toHaveValue(WORDS)

  // This time it arrives, though the line dies before the answer.
  await orderFault(page, { path: 'posts/create', isAnswerLost: true })
  await press(post.last())
  await press(publish)
  await expect(page.getByText(say('PostPublishPage_PostSuccess_Title_Toast'))).toBeVisible()
  await expect(words).toBeHidden()

  await page.goBack()
  await press(page.getByRole('button', { name: say('Tab_Profile_Action'), exact: true }))
  await press(page.getByRole('tab', { name: say('Profile_Posts_Text') }))
  const card = page.getByRole('tabpanel').getByText(WORDS)
  // A locator that finds two elements makes the press fail, so a post that was stored twice would
  // show here.
  await press(card)
  await expect(page.getByRole('heading', { name: say('Comment_Title') })).toBeVisible()
  const address = page.url()

  // Somebody else comes by its link.
  const context = await browser.newContext({ baseURL })
  const other = await context.newPage()
  await skipOnboarding(other)
  await other.goto(address)
  await other.getByRole('button', { name: like, pressed: false }).first().click()
  await other.getByRole('button', { name: say('Comment_Placeholder') }).click()
  await other.getByRole('textbox', { name: say('Comment_Placeholder') }).fill(ANSWER)
  await other.getByRole('button', { name: say('Comment_Send') }).click()
  await expect(other.getByRole('article').filter({ hasText: ANSWER })).toBeVisible()

  // Its author finds both, and the same numbers on the card.
  await page.goBack()
  await press(card)
  const comment = page.getByRole('article').filter({ hasText: ANSWER })
  await expect(comment).toBeVisible()
  // The like is not the author's own, so the button stays unpressed while its number is at least
  // 1.
  await expect(page.getByRole('button', { name: like, pressed: false }).last()).toContainText(/[1-9]/)

  // Its comments have such buttons, too.
  await press(page.getByRole('button', { name: say('Business_More_Action'), exact: true }).first())
  const remove = page.getByRole('button', {
    name: say('PostDetails_More_DeletePopup_Delete_Button'),
    exact: true,
  })
  await press(remove)
  // The same locator is looked up again inside the dialog, as the page behind it may have a button
  // of that name.
  await press(page.getByRole('dialog', { name: say('PostDetails_More_DeletePopup_Title') }).locator(remove))
  await expect(card).toHaveCount(0)
  // The visitor loads the address afresh and must be told, not shown a post that is gone.
  await other.goto(address)
  await expect(other.getByText(say('Message_PostDeleted_Type'))).toBeVisible()
  await context.close()
})
