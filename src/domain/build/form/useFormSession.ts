import { useSyncExternalStore } from 'react'
import { useStore } from 'zustand'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { AppSession } from '#/domain/runs/session/AppSession'
import { followRun } from '#/domain/runs/start/RunAnswer'
import type { FormDraft } from './formDraft'
import { findTestRefusal, testForm } from './testForm'

/**
 * The open form app as the views of running apps take it, except that nobody else can see it yet: it has no publication. Its
 * runs are tests. `paywall` names the place to the plans that they may lead to.
 */
export function useFormSession(draft: FormDraft, paywall: PaymentLocation): AppSession {
  const results = useStore(draft, state => state.works)
  const subscribe = (onChange: () => void) => {
    const undo = [draft.subscribe(onChange), useCreditsStore.subscribe(onChange)]
    return () => {
      for (const stop of undo) stop()
    }
  }
  const obstacle = useSyncExternalStore(subscribe, () => findTestRefusal(draft.getState(), paywall)?.reason)
  return {
    form: draft.form,
    obstacle,
    run: ({ onAnswer = () => {} } = {}) => followRun(testForm(draft, paywall), onAnswer),
    results,
    loadMoreResults: draft.loadMoreWorks,
  }
}
