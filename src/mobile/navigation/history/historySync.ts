import { popupStackRef } from '#/foundation/popupStackRef'
import { createHistorySync } from './createHistorySync'

type Listener = () => void
const addressListeners = new Set<Listener>()

/** What the stack does when the user goes back; it fills this in when it loads. */
export const backHandler: { close: (places: number) => void } = { close: () => {} }

/** The only place that touches the browser's history: everything else says what it wants to see there. */
export const historySync = createHistorySync({
  port: {
    get state() {
      return window.history.state
    },
    get url() {
      return window.location.pathname + window.location.search + window.location.hash
    },
    push: (state, url) => window.history.pushState(state, '', url),
    replace: (state, url) => window.history.replaceState(state, '', url),
    go: steps => window.history.go(steps),
    reload: () => window.location.reload(),
  },
  onBack: places => backHandler.close(places),
  onAddressChange: () => {
    for (const listener of addressListeners) listener()
  },
  onPendingSteps: steps => popupStackRef.store.setState({ _prevent_loop: steps }),
})

window.addEventListener('popstate', historySync.handlePopstate)

/** Is told of each change of the address bar; returns its undo. */
export function onAddressChange(listener: Listener): () => void {
  addressListeners.add(listener)
  return () => addressListeners.delete(listener)
}
