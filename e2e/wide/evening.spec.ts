/*
 * Two people with accounts of their own meet over one post: the first makes a picture and
 * publishes it, the second likes it, answers and runs the same app with another photo. They work
 * in separate browser contexts, so neither login replaces the other. The second one's photo goes
 * up through the API before the run, and the request of that run must name this very file. In the
 * end the first page opens the address where the second one stands, to see the answer and the use.
 */
import { readFile } from 'node:fs/promises'
import { expect, type Page, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { createButton } from './createButton'

const APP = '/felt3'
const PHOTO = 'web_offline/public/images/network_error.png'
const WORDS = 'She has my ears, in felt.'
const ANSWER = 'Mine has my nose now.'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()

test('what one posts in the evening, the other likes, answers, and makes anew with a photo of their own', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page, { like: 'plus' })
  await page.goto(APP)
  // The app still lacks its photo, so the press on the create button opens a file dialog. The
  // listener has to be there before it.
  const chooser = page.waitForEvent('filechooser')
  await press(createButton(page))
  await (await chooser).setFiles(PHOTO)
  const result = page.getByRole('region', { name: say('Business_Result_Title') })
  await press(result.getByRole('button', { name: say('ResultPage_Post_Button'), exact: true }))
  await page.getByRole('textbox', { name: say('PostPublishPage_Initial_Text') }).fill(WORDS)
  await press(button(page, say('PostPublishPage_Post_Button')))
  await press(button(page, say('Business_Publish_Action')))
  await expect(page.getByText(say('PostPublishPage_PostSuccess_Title_Toast'))).toBeVisible()

  const context = await browser.newContext({ baseURL })
  const other = await context.newPage()
  const { client } = await signIn(other, { like: 'plus' })
  // The upload skips the pages and uses the client that signIn returns. The name the server gives
  // the file is kept for the comparison with the request.
  const upload = new FormData()
  upload.append('type', '101')
  upload.append('files', new Blob([await readFile(PHOTO)], { type: 'image/png' }), 'me.png')
  const { data: own } = await client.ask<{ fileNames: string[] }>('POST /api/common/v1/upload/images', upload)
  await other.goto('/post?sortType=new')
  await press(other.getByRole('link', { name: WORDS }))
  // Others may have been faster.
  const heart = other.getByRole('button', { name: new RegExp(`^${say('Business_Like_Action')}`) }).first()
  await press(heart)
  await expect(heart).toHaveAttribute('aria-pressed', 'true')
  await press(button(other, say('Comment_Placeholder')))
  await other.getByRole('textbox', { name: say('Comment_Placeholder') }).fill(ANSWER)
  await press(button(other, say('Comment_Send')))
  await expect(other.getByRole('article').filter({ hasText: ANSWER }).last()).toBeVisible()

  // Two presses, and it is one's own face.
  const run = other.waitForRequest('**/images/generate')
  await press(other.getByRole('button', { name: say('Business_CreateTheSame_Action'), exact: true }).first())
  await press(createButton(other))
  // The first entry must carry the second person's own photo, not the one that came with the post.
  expect((await run).postDataJSON().cnet[0].imageUrl).toBe(own.fileNames[0])
  await expect(other.getByRole('region', { name: say('Business_Result_Title') })).toBeVisible()
  await other.goBack()
  // The neighbours may use it, too.
  const uses = new RegExp(`^[1-9]\\d* ${say('PostDetails_Use_Descibe')}`)
  await expect(other.getByText(uses)).toBeVisible()

  // Going back has left the other page at the post, so its address is the one to open here.
  await page.goto(other.url())
  await expect(page.getByRole('article').filter({ hasText: ANSWER }).last()).toBeVisible()
  await expect(page.getByText(uses)).toBeVisible()
  await context.close()
})
