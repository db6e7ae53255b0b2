/** One place in the browser's history: the page itself (the first one), or an open popup above it. */
export interface HistoryPlace {
  key: string
  /** As the address bar shows it. */
  url: string
}

/** The browser's history, or a stand-in. Steps land later and are told to `handlePopstate`. */
export interface HistoryPort {
  readonly state: unknown
  readonly url: string
  push: (state: object, url: string) => void
  replace: (state: object, url: string) => void
  go: (steps: number) => void
  reload: () => void
}

interface HistorySyncOptions {
  port: HistoryPort
  /** The user went back by this many places. What has to stay open simply stays wanted. */
  onBack: (places: number) => void
  /** The address bar shows something else now. */
  onAddressChange?: () => void
  /** How many steps back are under way: 0 at rest. */
  onPendingSteps?: (steps: number) => void
  /** The user went forward to these places. Without it, what is closed stays closed. */
  onForward?: (places: HistoryPlace[]) => void
}

interface Mark {
  popupDepth: number
  popupKey: string
  /** All places up to this one: what was open here can be opened anew. */
  places?: HistoryPlace[]
}

/** Nothing has moved for this long: the step was lost (frames of other sites swallow some) and is asked for again. */
const LOST_STEP_MS = 2000
/** A step of the user's has landed before ours: ours follows at once, or not at all. */
const OVERTAKEN_MS = 100

const readMark = (state: unknown): Mark | undefined =>
  typeof state === 'object' && state !== null && 'popupDepth' in state ? (state as Mark) : undefined

/**
 * Keeps the browser's history equal to what is open, one place for each popup above the page.
 *
 * Steps back land some time after they are asked for, several may land as one, and the user may press Back
 * meanwhile. So nothing is counted or queued: we keep what is wanted and what the browser holds, make one move
 * towards it, wait for it to land, and compare again.
 */
export function createHistorySync(options: HistorySyncOptions) {
  const { port, onBack, onAddressChange, onPendingSteps } = options
  const markAtLoad = readMark(port.state)
  // After a reload with popups open, their places still lie below us.
  let depthAtLoad = markAtLoad?.popupDepth ?? 0
  // Of its own: what is kept for a page must not come to the next one.
  let wanted: HistoryPlace[] = [{ key: `page_${Math.random().toFixed(5)}`, url: port.url }]
  let held = wanted
  /** Index of the place that the step under way leads to. */
  let target: number | undefined
  let lostStepTimer: ReturnType<typeof setTimeout> | undefined
  let waiting: (() => void)[] = []

  const markOf = (index: number): Mark => ({
    popupDepth: depthAtLoad + index,
    popupKey: wanted[index].key,
    places: wanted.slice(0, index + 1),
  })

  port.replace(markOf(0), port.url)

  function stepTo(index: number) {
    target = index
    const steps = held.length - 1 - index
    onPendingSteps?.(steps)
    awaitStep(LOST_STEP_MS)
    port.go(-steps)
  }

  function awaitStep(ms: number) {
    clearTimeout(lostStepTimer)
    lostStepTimer = setTimeout(land, ms)
  }

  function reconcile() {
    if (target !== undefined) return
    const firstDifferent = wanted.findIndex((place, index) => place.key !== held[index]?.key)
    const sharedCount = firstDifferent < 0 ? wanted.length : firstDifferent
    // The last place that can stay, or be rewritten, where it is.
    const index = Math.min(sharedCount, wanted.length - 1, held.length - 1)
    if (index < held.length - 1) {
      stepTo(index)
      return
    }

    let hasMoved = false
    const { key, url } = wanted[index]
    if (held[index].key !== key || held[index].url !== url) {
      port.replace(markOf(index), url)
      hasMoved = true
    }
    for (let next = index + 1; next < wanted.length; next++) {
      port.push(markOf(next), wanted[next].url)
      hasMoved = true
    }
    // Places further down keep the address that they were given; it is mended when they come to the top.
    held = [...held.slice(0, index), ...wanted.slice(index)]
    if (hasMoved) onAddressChange?.()

    const settled = waiting
    waiting = []
    for (const resolve of settled) resolve()
  }

  /** Without a mark it is a place that we didn't make, on top of ours (a link to a spot on the page). */
  function findLanded(mark = readMark(port.state)): number {
    return mark ? mark.popupDepth - depthAtLoad : held.length
  }

  function handlePopstate() {
    // Another step now would lead too far.
    if (target !== undefined && findLanded() > target) awaitStep(OVERTAKEN_MS)
    else land()
  }

  function land() {
    const mark = readMark(port.state)
    const landed = findLanded(mark)
    if (landed < 0) {
      // Below the page that was loaded lies what was open before the reload; only a load can show it.
      port.reload()
      return
    }

    const isForward = target === undefined && landed >= held.length
    const expected = target ?? held.length - 1
    clearTimeout(lostStepTimer)
    target = undefined
    onPendingSteps?.(0)
    if (isForward && mark?.places && options.onForward) {
      held = mark.places
      options.onForward(held.slice(1))
      onAddressChange?.()
      return
    }
    held =
      landed < held.length
        ? held.slice(0, landed + 1)
        : [...held, ...Array.from({ length: landed - held.length + 1 }, () => ({ key: '', url: '' }))]
    // After a step forward, places further down may still say what stood there before.
    if (mark && held[landed].key !== mark.popupKey) held[landed] = { key: mark.popupKey, url: port.url }
    if (landed < expected) onBack(expected - landed)
    onAddressChange?.()
    reconcile()
  }

  return {
    handlePopstate,
    /** Goes on where the page before a reload has left off, and answers what was open there above its first page. */
    resume(): HistoryPlace[] {
      if (!markAtLoad?.places) return []
      depthAtLoad = markAtLoad.popupDepth - (markAtLoad.places.length - 1)
      wanted = markAtLoad.places
      held = wanted
      port.replace(markAtLoad, port.url)
      return wanted.slice(1)
    },
    /** The popups that are open now, bottom first. */
    setPopups(popups: HistoryPlace[]) {
      wanted = [wanted[0], ...popups]
      reconcile()
    },
    /** Gives the page under the popups another address, which shows once they are closed. */
    replacePageUrl(url: string) {
      wanted = [{ ...wanted[0], url }, ...wanted.slice(1)]
      reconcile()
    },
    /** Resolves once history and screen agree: from then on the page may be left. */
    whenSettled: () =>
      new Promise<void>(resolve => {
        waiting.push(resolve)
        reconcile()
      }),
    get pageUrl() {
      return wanted[0].url
    },
    get pageKey() {
      return wanted[0].key
    },
  }
}

export type HistorySync = ReturnType<typeof createHistorySync>
