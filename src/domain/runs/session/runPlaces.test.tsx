/*
 * Checks that a run keeps the place where its button was pressed, even when the global tracking
 * source changes before the run is through. Each test opens an app with its own session store and
 * a button made with `useRunPress`, presses it and then looks at the task's context, the queued
 * events or the toast. The tests share one signed-in page and the client modules loaded for it.
 * Delays ordered from the platform keep a run or an upload open while the source is overwritten.
 */
import { act } from 'react'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { renderView } from '#/foundation/renderView.fixture'

/** Outside a browser pictures do not load: they are sent as they are. */
vi.mock('#/foundation/media/drawImage', () => ({ loadImage: () => Promise.reject(new Error('no pictures')) }))

/**
 * Runs and uploads pass through ordered delays, so the waits get up to 15 seconds and look again
 * five times a second.
 */
const PATIENCE = { timeout: 15_000, interval: 200 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported by call and not at the top: static imports would be evaluated before `beforeAll` has
 * opened the page.
 */
async function loadClient() {
  const { createSessionStore } = await import('./createSessionStore')
  const { TrackingParamsProvider } = await import('#/analytics/context/TrackingParamsProvider')
  const { taskContexts } = await import('#/analytics/context/taskContexts')
  const { trackRecorder } = await import('#/analytics/context/trackRecorder')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  return {
    ...{ createSessionStore, TrackingParamsProvider, taskContexts, trackRecorder, EventLogger },
    ...(await import('./useAppSession')),
    ...(await import('./useRunPress')),
  }
}

// The order counts: the page is opened first, then the modules are loaded, and the sign-in comes
// last.
beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())

const RunButton = ({ showTask }: { showTask: (task: string) => void }) => (
  <button type="button" onClick={client.useRunPress({ showTask }).press}>
    Create
  </button>
)

/** An app with its run button, on a screen of its own. */
async function open(shortId: string, params: TrackingParams) {
  const { AppSessionProvider, TrackingParamsProvider } = client
  const session = client.createSessionStore()
  // Loaded before the button is rendered, so the press finds the app in the store.
  await session.getState().load(shortId)
  const showTask = vi.fn<(task: string) => void>()
  const { host } = await renderView(
    <TrackingParamsProvider value={params}>
      <AppSessionProvider reference={session}>
        <RunButton showTask={showTask} />
      </AppSessionProvider>
    </TrackingParamsProvider>,
  )
  return { press: () => act(() => host.querySelector('button')?.click()), showTask, session }
}

test('of two runs at once, each tells where it was started', async () => {
  const { EventLogger, taskContexts, trackRecorder } = client
  // The spy only listens: without a mock implementation the events still reach the real queue.
  const record = vi.spyOn(EventLogger, 'addEventToQueue')
  const boat = await open('boat7', { generatePlace: 'detail', origin: 'explore' })
  const other = await open('fog13', { generatePlace: 'half-direct', origin: 'search_result' })

  // The delay keeps a run under way while the source below changes and the second button is
  // pressed.
  page.platform.faults.order({ path: 'images/generate', waitMs: 500 })
  // `trackRecorder.source` is one object for the whole client. What is set here holds for the
  // first press and is overwritten before the second, so a run that read it late would report
  // `studio` in place of `discover`.
  Object.assign(trackRecorder.source, { location1: 'discover', location2: 'explore' })
  await boat.press()
  Object.assign(trackRecorder.source, { location1: 'studio', location2: 'emoji' })
  await other.press()
  await vi.waitFor(() => {
    expect(boat.showTask).toHaveBeenCalled()
    expect(other.showTask).toHaveBeenCalled()
  }, PATIENCE)

  // `showTask` gets the task as its first argument, and the context is kept under that task.
  const startOf = ({ showTask }: typeof boat) => taskContexts.find(showTask.mock.calls[0][0])
  // The expected `generateLocation` is the `origin` given to `open`. The second app shows it: it
  // reports `search_result`, while `location2` was `emoji` when it was pressed.
  const fromDetail = { generatePlace: 'detail', generateLocation: 'explore', location1: 'discover' }
  const fromSheet = { generatePlace: 'half-direct', generateLocation: 'search_result', location1: 'studio' }
  expect([startOf(boat), startOf(other)]).toMatchObject([fromDetail, fromSheet])

  // The click events are awaited on their own, as a task may be shown before its event is queued.
  await vi.waitFor(() => {
    const clicks = record.mock.calls.filter(([{ action }]) => action === 'generate_button_click')
    const places = clicks.map(([{ properties }]) => [
      properties.origin,
      properties.entry_point,
      properties.location1,
    ])
    // Sorted, because the two runs may report in either order; `explore` comes before
    // `search_result`.
    expect(places.sort()).toEqual([
      ['explore', 'detail', 'discover'],
      ['search_result', 'half-direct', 'studio'],
    ])
  })
})

test('a run that waits for its photo tells where the button was pressed', async () => {
  const { taskContexts, trackRecorder } = client
  // A real PNG of 64 by 64 pixels, so the upload has a true picture to work with.
  const picture = await sharp({ create: { width: 64, height: 64, channels: 3, background: 'teal' } })
    .png()
    .toBuffer()
  // Stands in for the file chooser, once: the input gets its file and reports the change as if the
  // user had picked it. It is a `function` because `this` must be the clicked input.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(function (this: HTMLInputElement) {
    const files = [new File([new Uint8Array(picture)], 'face.png', { type: 'image/png' })]
    Object.defineProperty(this, 'files', { value: files })
    this.dispatchEvent(new Event('change'))
  })
  // Holds the upload long enough for the source to change between the press and the run that
  // follows the photo.
  page.platform.faults.order({ path: 'upload/check', waitMs: 300 })
  const { press, showTask } = await open('danc5', { generatePlace: 'detail' })
  Object.assign(trackRecorder.source, { location1: 'discover', location2: 'explore' })
  await press()
  Object.assign(trackRecorder.source, { location1: 'studio', location2: 'emoji' })
  await vi.waitFor(() => expect(showTask).toHaveBeenCalled(), PATIENCE)
  // These are the values from before the press, not the `studio` and `emoji` set while the photo
  // was under way.
  expect(taskContexts.find(showTask.mock.calls[0][0])).toMatchObject({
    location1: 'discover',
    location2: 'explore',
  })
})

test('who presses while the photo is still on its way is told so, and asked for no other', async () => {
  const { Toast } = await import('#/foundation/util/Toast')
  const tell = vi.spyOn(Toast, 'info')
  const { press, session } = await open('felt3', {})
  const photo = session.getState().formNode.find(({ type }) => type === 'cnet')
  // `goOn` counts a photo with `isUploading` as present, so it does not open the photos again, and
  // the press goes on to its refusal.
  await act(async () => session.getState().changeFormNode({ id: photo?.id ?? '', isUploading: true }))
  await press()
  await vi.waitFor(
    () => expect(tell).toHaveBeenCalledWith("Your photo isn't ready yet. One moment."),
    PATIENCE,
  )
})
