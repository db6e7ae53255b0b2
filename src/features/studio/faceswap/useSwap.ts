/*
 * Gives a screen a function that starts a swap run, and a flag that is true while the run goes on.
 * A call made during a run is dropped.
 */
import { useState } from 'react'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { followRun } from '#/domain/runs/start/RunAnswer'
import type { TraceId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { runSwap, type SwapRun } from './runSwap'

const showResult = (task: TraceId) => openStack(PopupId.AppResult, { trackId: task })

/** Runs a film from a screen and goes on to its result, or wherever the screen says. */
export function useSwap(onStart = showResult) {
  const { galleryId, generatePlace } = useTrackingParams()
  const [isRunning, setIsRunning] = useState(false)

  async function swap(run: SwapRun) {
    if (isRunning) return
    setIsRunning(true)
    // The run is spread last, so a place or gallery of its own wins over the tracking context. An
    // answer without a task skips the callback.
    await followRun(runSwap({ galleryId, generatePlace, ...run }), ({ task }) => task && onStart(task))
    setIsRunning(false)
  }

  return { isRunning, swap }
}
