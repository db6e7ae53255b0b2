import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { createHistorySync, type HistoryPlace } from './createHistorySync'

type Listener = () => void
const addressListeners = new Set<Listener>()

/** The other end of the history: the popup stack, which fills this in when it loads. */
export const stackEnd = {
  /** The user went back by this many places. */
  close: (_places: number): void => {},
  onPendingSteps: (_steps: number): void => {},
  /** The user went forward to these places. Only a layout that can open screens by their addresses has it. */
  reopen: undefined as ((places: HistoryPlace[]) => void) | undefined,
  /** Leads to an address without loading the page anew, and answers whether it could. */
  open: undefined as ((address: string) => boolean) | undefined,
}

/** A slow step may be asked for again. By the key of its place it is made once; counted, it would leave the site. */
function stepBy(steps: number): void {
  const { navigation } = window
  const place = navigation?.entries()[(navigation.currentEntry?.index ?? 0) + steps]
  if (!place) {
    window.history.go(steps)
    return
  }
  const { committed, finished } = navigation.traverseTo(place.key)
  // Another step has overtaken it: where that leads is told by the next event.
  for (const outcome of [committed, finished]) outcome?.catch(() => {})
}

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
    go: stepBy,
    reload: () => window.location.reload(),
  },
  onBack: places => stackEnd.close(places),
  onAddressChange: () => {
    for (const listener of addressListeners) {
      // Who fails to hear of it must not keep a screen from coming or going.
      try {
        listener()
      } catch (error) {
        reportError(error)
      }
    }
  },
  onPendingSteps: steps => stackEnd.onPendingSteps(steps),
  get onForward() {
    return stackEnd.reopen
  },
})

window.addEventListener('popstate', historySync.handlePopstate)

/** Is told of each change of the address bar; returns its undo. */
export function onAddressChange(listener: Listener): () => void {
  addressListeners.add(listener)
  return () => addressListeners.delete(listener)
}

/**
 * Leads to a path, once popups that were just closed have left the browser's history. The phone loads it as a new page,
 * a wide window opens its screen.
 */
export async function loadPage(path = '/'): Promise<void> {
  await historySync.whenSettled()
  if (!stackEnd.open?.(path)) redirectTo(path)
}

/** Loads the page that is open again, with all that lies on it. */
export const loadAnew = (): void => void historySync.whenSettled().then(() => window.location.reload())
