/*
 * Checks that the hook ignores an outdated answer: one picture's record is delayed, the id changes
 * meanwhile, and every rendered result is collected.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { renderHook } from '#/foundation/renderView.fixture'
import { wait } from '#/foundation/util/wait'

const SLOW_MS = 500
const PATIENCE_MS = 10_000

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('a slow record of the picture before does not replace that of the one in view', async () => {
  const { usePreviewedImage } = await import('./usePreviewedImage')
  const [slow, next] = Object.keys(page.platform.world.images)
  const shown: (string | undefined)[] = []

  page.platform.faults.order({ path: slow, waitMs: SLOW_MS })
  // Pushes at each render, so even a brief wrong picture is noticed.
  const show = (imageId: string) => () => shown.push(usePreviewedImage(imageId)?.id)
  const { rerun } = await renderHook(show(slow))
  await rerun(show(next))
  await vi.waitFor(() => expect(shown.at(-1)).toBe(next), PATIENCE_MS)
  // Leaves the delayed answer time to arrive; checking sooner would prove nothing.
  await wait(SLOW_MS)
  expect(shown).not.toContain(slow)
  expect(shown.at(-1)).toBe(next)
})
