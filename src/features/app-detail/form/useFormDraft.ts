import { useLayoutEffect } from 'react'
import type { AppDetailState } from '../stores/AppDetailState'
import { useAppDetailStore } from '../stores/useAppDetailStore'
import { formDrafts } from './formDrafts'

/**
 * Keeps what the user enters into the app's form while the page lives: for the next time the form opens, and while a
 * form that is in use is loaded anew from the server. A form that opened with the answers of an earlier run begins afresh.
 */
export function useFormDraft(isPrefilled = false): void {
  const store = useAppDetailStore()

  useLayoutEffect(() => {
    function restore({ appDetail, completeFormNode, initStore }: AppDetailState) {
      if (!appDetail) return
      const restored = formDrafts.restore(appDetail.id, completeFormNode)
      if (restored !== completeFormNode) initStore({ completeFormNode: restored })
    }
    const { appDetail: openedApp } = store.getState()
    if (openedApp && isPrefilled) formDrafts.forget(openedApp.id)
    restore(store.getState())

    return store.subscribe((state, previous) => {
      const { appDetail, completeFormNode } = state
      if (!appDetail || completeFormNode === previous.completeFormNode) return
      if (appDetail !== previous.appDetail) return restore(state)
      for (const item of completeFormNode) {
        const earlier = previous.completeFormNode.find(({ id }) => id === item.id)
        if (earlier && earlier !== item) formDrafts.keep(appDetail.id, item)
      }
    })
  }, [store])
}
