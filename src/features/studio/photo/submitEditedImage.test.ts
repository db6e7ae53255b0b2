/*
 * Saves an edited picture against a platform that can be told to lose answers, and counts the
 * tasks of one type to see that a repeated attempt adds no second one.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

let page: ClientPage
beforeAll(async () => {
  page = await openClientPage()
  // The size that is sent comes from here, whatever the file holds.
  vi.stubGlobal('createImageBitmap', async () => ({ width: 4, height: 3 }))
})
afterAll(() => page.close())

test('an edited picture stands once, though the answer was lost', async () => {
  const userId = await page.signIn('plus@example.com')
  const { images, tasks } = page.platform.world
  const image = Object.values(images).find(image => image.userId === userId)
  const { submitEditedImage } = await import('./submitEditedImage')
  const save = () => submitEditedImage(`${image?.id}`, async () => new File([PIXEL], 'picture.png'))
  const count = () => Object.values(tasks).filter(({ type }) => type === 16).length
  page.platform.faults.order({ path: 'composite-generate', isAnswerLost: true })
  expect(await save()).toBe(true)
  expect(count()).toBe(1)

  page.platform.faults.order({ path: 'composite-generate', isAnswerLost: true })
  page.platform.faults.order({ path: 'task-pend/list', isSilent: true })
  // With the task list silent as well, nothing can confirm the lost upload, so this save fails.
  // The next one succeeds without adding a task, which leaves two and not three.
  expect(await save()).toBe(false)
  expect(await save()).toBe(true)
  expect(count()).toBe(2)
})
