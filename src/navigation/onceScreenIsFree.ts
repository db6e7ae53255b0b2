import { MarkerClass } from '#/foundation/markers'
import { homePages } from './homePages'
import { hasStack, isBackHeld } from './popupStack'
import { useMarketingLockStore } from './useMarketingLockStore'

const REST_MS = 1500
/** Signs that somebody is busy with the page. Scrolling is none: banners do that by themselves. */
const ACTIVITY = ['pointerdown', 'touchmove', 'wheel', 'keydown'] as const

/** Somebody waits for the answer to a tap: a photo that is being chosen or sent, a run that starts. */
const isAnswerAwaited = () => document.querySelector('button[aria-busy="true"]') !== null

/** The user is being told where the result will be. */
const isGuided = () => document.getElementsByClassName(MarkerClass.taskGuide).length > 0

const isFree = () =>
  document.visibilityState === 'visible' &&
  homePages.areOpen &&
  !hasStack() &&
  !isBackHeld() &&
  !isAnswerAwaited() &&
  !isGuided() &&
  useMarketingLockStore.getState().lock === undefined

/**
 * For what opens by itself: runs once nothing lies over the layout's own pages and nobody has touched them for a moment. Whoever
 * came to do something is not disturbed. Returns the undo.
 */
export function onceScreenIsFree(run: () => void): () => void {
  let rest: ReturnType<typeof setTimeout>

  function wait(): void {
    clearTimeout(rest)
    rest = setTimeout(look, REST_MS)
  }

  function look(): void {
    if (isFree()) {
      stop()
      run()
    } else wait()
  }

  function stop(): void {
    clearTimeout(rest)
    for (const event of ACTIVITY) window.removeEventListener(event, wait, { capture: true })
  }

  for (const event of ACTIVITY) window.addEventListener(event, wait, { capture: true, passive: true })
  wait()
  return stop
}
