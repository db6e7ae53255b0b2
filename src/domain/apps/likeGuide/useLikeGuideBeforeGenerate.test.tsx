// @vitest-environment happy-dom
import { act, useImperativeHandle } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { beforeEach, expect, it, vi } from 'vitest'
import { useLikeGuideBeforeGenerate } from './useLikeGuideBeforeGenerate'
import { useLikeGuideStore } from './useLikeGuideStore'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

const run = vi.fn()

/** A screen with a run button: pressed while the guide is open, it lets the held run go on. */
function RunScreen({ app }: { app: string }) {
  const guide = useLikeGuideBeforeGenerate(1, 'appDetail')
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

let root: Root
let page: HTMLElement
const show = (...apps: string[]) => act(() => root.render(apps.map(app => <RunScreen key={app} app={app} />)))
const press = (at: number) => act(() => (page.children[at] as HTMLElement).click())

beforeEach(() => {
  run.mockClear()
  useLikeGuideStore.getState().initLikeInfo()
  page = document.createElement('div')
  root = createRoot(page)
  return () => act(() => root.unmount())
})

it('stops the first run until the guide has gone, and no other screen goes on with it', () => {
  show('below', 'above')
  press(1)
  expect(run).not.toHaveBeenCalled()
  expect(page.textContent).toBe('Run Like it? ')
  press(1)
  press(1)
  expect(run.mock.calls).toEqual([['above'], ['above']])
})

it('forgets the run of a screen that was left meanwhile', () => {
  show('left')
  press(0)
  show('next')
  expect(page.textContent).toBe('Run ')
  press(0)
  expect(run.mock.calls).toEqual([['next']])
})
