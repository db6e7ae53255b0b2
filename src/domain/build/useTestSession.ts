import { useSyncExternalStore } from 'react'
import { useStore } from 'zustand'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { AppSession } from '#/domain/runs/session/AppSession'
import { followRun, type RunAnswer } from '#/domain/runs/start/RunAnswer'
import type { Refusal } from '#/domain/runs/start/refuseRun'
import type { Draft, DraftState } from './Draft'

interface Options<Content> {
  /** What keeps the app from running as it is filled in. */
  findRefusal: (state: DraftState<Content>) => Refusal | undefined
  test: () => Promise<RunAnswer>
}

/**
 * An open app as the views of running apps take it, except that nobody else can see it yet: it has no publication. Its runs are
 * tests.
 */
export function useTestSession<Content>(
  draft: Draft<Content>,
  { findRefusal, test }: Options<Content>,
): AppSession {
  const results = useStore(draft, state => state.works)
  const subscribe = (onChange: () => void) => {
    const undo = [draft.subscribe(onChange), useCreditsStore.subscribe(onChange)]
    return () => {
      for (const stop of undo) stop()
    }
  }
  const obstacle = useSyncExternalStore(subscribe, () => findRefusal(draft.getState())?.reason)
  return {
    form: draft.form,
    obstacle,
    run: ({ onAnswer = () => {} } = {}) => followRun(test(), onAnswer),
    results,
    loadMoreResults: draft.loadMoreWorks,
  }
}
