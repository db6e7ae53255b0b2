/*
 * Checks that `usePreviewedImage` drops a record that arrives after the hook has moved on to
 * another picture. The test delays the first picture's record, switches to the second at once, and
 * reads the ids that a small component reported on its renders.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { wait } from '#/foundation/util/wait'

const SLOW_MS = 500
const PATIENCE_MS = 10_000

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

interface ProbeProps {
  useImage: () => { id?: string } | undefined
  onImage: (id?: string) => void
}

function Probe({ useImage, onImage }: ProbeProps) {
  onImage(useImage()?.id)
  return null
}

test('a slow record of the picture before does not replace that of the one in view', async () => {
  const { flushSync } = await import('react-dom')
  const { createRoot } = await import('react-dom/client')
  const { usePreviewedImage } = await import('./usePreviewedImage')
  const [slow, next] = Object.keys(page.platform.world.images)
  const shown: (string | undefined)[] = []

  // The delay has to be in place before the first render, because the hook asks for the record as
  // soon as its effect runs.
  page.platform.faults.order({ path: slow, waitMs: SLOW_MS })
  const root = createRoot(document.createElement('div'))
  const show = (imageId: string) =>
    flushSync(() =>
      root.render(<Probe useImage={() => usePreviewedImage(imageId)} onImage={id => shown.push(id)} />),
    )
  show(slow)
  show(next)
  await vi.waitFor(() => expect(shown.at(-1)).toBe(next), PATIENCE_MS)
  // Gives the delayed reply time to arrive. Without this wait the checks below could pass merely
  // because it was still on its way.
  await wait(SLOW_MS)
  expect(shown).not.toContain(slow)
  expect(shown.at(-1)).toBe(next)
  root.unmount()
})
