import { useLayoutEffect } from 'react'
import type { SessionState } from './createSessionStore'
import { formDrafts } from './formDrafts'
import { useSessionStore } from './useAppSession'

/**
 * Keeps what the user enters into the app's form while the page lives: for the next time the form opens, and while a
 * form that is in use is loaded anew from the server. A form that opened with the answers of an earlier run begins afresh.
 */
export function useFormDraft(isPrefilled = false): void {
  const session = useSessionStore()

  useLayoutEffect(() => {
    function restore({ app, completeFormNode, fill }: SessionState) {
      if (!app) return
      const restored = formDrafts.restore(app.id, completeFormNode)
      if (restored !== completeFormNode) fill(restored)
    }
    const { app: openedApp } = session.getState()
    if (openedApp && isPrefilled) formDrafts.forget(openedApp.id)
    restore(session.getState())

    return session.subscribe((state, previous) => {
      const { app, completeFormNode } = state
      if (!app || completeFormNode === previous.completeFormNode) return
      if (app !== previous.app) return restore(state)
      for (const item of completeFormNode) {
        const earlier = previous.completeFormNode.find(({ id }) => id === item.id)
        if (earlier && earlier !== item) formDrafts.keep(app.id, item)
      }
    })
  }, [session])
}
