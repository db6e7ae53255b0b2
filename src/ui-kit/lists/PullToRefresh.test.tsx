// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../translations/en-US.json'
import { PullToRefresh, type PullToRefreshProps } from './PullToRefresh'

// Lets the tests compare what is drawn with texts of the same `english` object.
i18n.init('en-US', english)

let host: HTMLElement

async function show(props: Partial<PullToRefreshProps>) {
  const view = await renderView(
    <PullToRefresh onRefresh={async () => {}} {...props}>
      <div id="inner">
        <p>Row</p>
      </div>
    </PullToRefresh>,
  )
  host = view.host
}

/**
 * Without `clientY` the touch list is empty, as when the last finger leaves the screen. The event
 * starts at the paragraph and bubbles, so it passes `#inner` on its way to the listeners further
 * out.
 */
function touch(type: string, clientY?: number) {
  const touches = clientY === undefined ? [] : [{ clientX: 0, clientY }]
  const event = Object.assign(new Event(type, { bubbles: true }), { touches })
  return act(async () => void host.querySelector('p')?.dispatchEvent(event))
}

async function pull(px: number) {
  await touch('touchstart', 100)
  await touch('touchmove', 100 + px)
  await touch('touchend')
}

// With the default threshold of 67 and a resistance of 1, 60 falls short and 67 just suffices. 300
// is cut to 95, which still refreshes, once.
test.each([
  { px: 60, refreshes: 0 },
  { px: 67, refreshes: 1 },
  { px: 300, refreshes: 1 },
  { px: -80, refreshes: 0 },
])('a pull of $px px refreshes $refreshes times', async ({ px, refreshes }) => {
  const onRefresh = vi.fn(async () => {})
  await show({ onRefresh })
  await pull(px)
  expect(onRefresh).toHaveBeenCalledTimes(refreshes)
})

test('the content stays down until the refresh has ended, even with an error', async () => {
  // Replaced as soon as `onRefresh` runs, since a promise calls its executor at once; the test can
  // then choose when the refresh fails.
  let fail = () => {}
  const onRefresh = () => new Promise((_, reject) => (fail = () => reject(new Error('offline'))))
  await show({ onRefresh })
  await pull(80)
  expect(host.textContent).toContain(english.Common_Pull_Loading)
  // The finger went 80 px down, but a running refresh holds the content at the threshold, 67.
  expect(host.innerHTML).toContain('translateY(67px)')
  await act(async () => fail())
  expect(host.innerHTML).not.toContain('translateY')
})

test('a finger that is flung back above its start has changed its mind', async () => {
  const onRefresh = vi.fn(async () => {})
  await show({ onRefresh })
  await touch('touchstart', 100)
  await touch('touchmove', 180)
  // The pull had passed the threshold at 80 px. Now the finger is 10 px above its start, and
  // letting go is judged by the latest distance, not the furthest.
  await touch('touchmove', 90)
  await touch('touchend')
  expect(onRefresh).not.toHaveBeenCalled()
  expect(host.innerHTML).not.toContain('translateY')
})

test('a touch in something that can still scroll up scrolls it', async () => {
  const onRefresh = vi.fn(async () => {})
  await show({ onRefresh })
  const inner = host.querySelector('#inner')
  // The search for a scrolled element climbs from the touched paragraph through its parents, so it
  // meets this one.
  if (inner) inner.scrollTop = 10
  await pull(90)
  expect(onRefresh).not.toHaveBeenCalled()
})

test('a grid that is not at its top is not pulled', async () => {
  const onRefresh = vi.fn(async () => {})
  // Stands outside of the touched tree, so climbing from the finger cannot find it; only the
  // handle passed in can hold the pull back.
  const scrollContainer = document.createElement('div')
  scrollContainer.scrollTop = 5
  await show({ onRefresh, checkPullableRef: { current: { scrollContainer } } })
  await pull(90)
  expect(onRefresh).not.toHaveBeenCalled()
  // Nothing is rendered anew: the position is read at each start of a touch.
  scrollContainer.scrollTop = 0
  await pull(90)
  expect(onRefresh).toHaveBeenCalledOnce()
})
