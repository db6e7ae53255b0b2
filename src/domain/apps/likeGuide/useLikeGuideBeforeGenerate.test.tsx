// @vitest-environment happy-dom
import { act, useImperativeHandle } from 'react'
import { beforeEach, expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { useLikeGuideBeforeGenerate } from './useLikeGuideBeforeGenerate'
import { useLikeGuideStore } from './useLikeGuideStore'

const run = vi.fn()

/** A screen with a run button: pressed while the guide is open, it lets the held run go on. */
function RunScreen({ app }: { app: string }) {
  // One generation and a guided source: with 0 or an unlisted source the hook would never hold the
  // run.
  const guide = useLikeGuideBeforeGenerate(1, 'appDetail')
  // Stands in for the real button: `onBubbleDismiss` reaches the held run through this ref.
  useImperativeHandle(guide.generateBtnRef, () => ({ continueGenerate: () => run(app) }))
  const isOpen = guide.shouldShowLikeGuideBubble
  return (
    <button
      type="button"
      onClick={isOpen ? guide.onBubbleDismiss : () => guide.onBeforeGenerate() || run(app)}
    >
      {isOpen ? 'Like it? ' : 'Run '}
    </button>
  )
}

const draw = (...apps: string[]) => apps.map(app => <RunScreen key={app} app={app} />)
const press = (page: HTMLElement, at: number) => act(() => (page.children[at] as HTMLElement).click())

beforeEach(() => {
  run.mockClear()
  // The store outlives a test. With the guide still marked as shown, the next first run would not
  // be stopped.
  useLikeGuideStore.getState().initLikeInfo()
})

it('stops the first run until the guide has gone, and no other screen goes on with it', async () => {
  const { host: page } = await renderView(draw('below', 'above'))
  press(page, 1)
  expect(run).not.toHaveBeenCalled()
  // Both screens read the same open flag, but only the pressed one is holding.
  expect(page.textContent).toBe('Run Like it? ')
  // The second press closes the bubble and lets the held run go; the third runs at once, as the
  // guide has been shown.
  press(page, 1)
  press(page, 1)
  expect(run.mock.calls).toEqual([['above'], ['above']])
})

it('forgets the run of a screen that was left meanwhile', async () => {
  const { host: page, render } = await renderView(draw('left'))
  press(page, 0)
  // Another key, so the old screen unmounts and its effect's cleanup closes the guide.
  await render(draw('next'))
  expect(page.textContent).toBe('Run ')
  press(page, 0)
  expect(run.mock.calls).toEqual([['next']])
})
