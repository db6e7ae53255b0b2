/*
 * Tests the history sync against a fake browser history, whose steps wait in a queue until a test
 * lands them. `open` plays the popup stack: `show` changes it and reports it to the sync, which
 * answers a user's step through `onBack` or `onForward`. The first group passes no `onForward`, so
 * a step forward has to be undone; the second passes it and begins with what `resume` finds. Both
 * groups end with long random sequences that compare the history with the stack.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createHistorySync, type HistoryPlace, type HistoryPort, type HistorySync } from './createHistorySync'

/** A browser's history: steps land later, in order, and those that are waiting may land as one. */
class FakeHistory implements HistoryPort {
  places: { state: unknown; url: string }[]
  index: number
  steps: number[] = []
  reloads = 0
  onPopstate = () => {}

  constructor(urls: string[], states: unknown[] = []) {
    this.places = urls.map((url, at) => ({ url, state: states[at] ?? null }))
    // Starts at the last place. With the two default urls that is index 1, the page, with a
    // foreign place before it.
    this.index = urls.length - 1
  }

  get state() {
    return this.places[this.index].state
  }
  get url() {
    return this.places[this.index].url
  }
  /** Back does not leave the page, whatever is still on its way. */
  get hasRoomToGoBack() {
    // Counts the waiting steps as if they had landed: at index 3 with -1 and -1 under way the sum
    // is 1, the page itself, so there is no room.
    return this.steps.reduce((sum, each) => sum + each, this.index) > 1
  }
  push(state: object, url: string) {
    // A push drops every place ahead of the current one, as in a browser.
    this.places = [...this.places.slice(0, this.index + 1), { state, url }]
    this.index++
  }
  replace(state: object, url: string) {
    this.places[this.index] = { state, url }
  }
  go(steps: number) {
    this.steps.push(steps)
  }
  reload() {
    this.reloads++
  }
  land(isMerged = false) {
    // A merged landing adds up the whole queue and fires at most one event: -1 and -2 become one
    // move by -3, while -1 and 1 cancel out.
    const steps = isMerged
      ? this.steps.splice(0).reduce((sum, each) => sum + each, 0)
      : (this.steps.shift() ?? 0)
    const index = this.index + steps
    // A step past either end is dropped whole, not shortened, and fires no event.
    if (steps === 0 || index < 0 || index >= this.places.length) return
    this.index = index
    this.onPopstate()
  }
  /** What waits for another step, too. */
  landAll() {
    // A landing may start a timer and a timer may ask for a step, so both have to run dry before
    // the history counts as settled.
    while (this.steps.length > 0 || vi.getTimerCount() > 0) {
      while (this.steps.length > 0) this.land()
      vi.runOnlyPendingTimers()
    }
  }
}

let history: FakeHistory
let open: HistoryPlace[]
let sync: HistorySync
/** Keys of popups that refuse to close on Back. */
let staying: Set<string>

function start(places = new FakeHistory(['https://before.example/', '/'])) {
  history = places
  open = []
  staying = new Set()
  sync = createHistorySync({
    port: history,
    onBack: places => {
      // Only the topmost `places` popups are asked to go. With a, b and c open, 2 places and b
      // staying, c leaves while a and b remain. The result is reported even when nobody left,
      // which lets the sync restore the place.
      const leaving = open.slice(-places).filter(popup => !staying.has(popup.key))
      show(open.filter(popup => !leaving.includes(popup)))
    },
  })
  history.onPopstate = sync.handlePopstate
}

function show(popups: HistoryPlace[]) {
  open = popups
  sync.setPopups(popups)
}

const popup = (name: string): HistoryPlace => ({ key: name, url: `/${name}` })
/**
 * Leaves out index 0, which lies before the page, and whatever is still ahead of the current
 * place.
 */
const shownUrls = () => history.places.slice(1, history.index + 1).map(place => place.url)

beforeEach(() => {
  vi.useFakeTimers()
  start()
})
afterEach(() => vi.useRealTimers())

describe('history of the popup stack', () => {
  it('opens the next popup right after closing one, before the step back has landed', () => {
    show([popup('a')])
    show([])
    show([popup('b')])
    history.landAll()
    expect(shownUrls()).toEqual(['/', '/b'])
  })

  it('closes five at once with a single step', () => {
    show(['a', 'b', 'c', 'd', 'e'].map(popup))
    show([])
    expect(history.steps).toEqual([-5])
    history.landAll()
    expect(shownUrls()).toEqual(['/'])
  })

  it('gives a popup that stays its place back, so that the next Back cannot leave the page', () => {
    show([popup('a')])
    staying.add('a')
    for (let press = 0; press < 3; press++) {
      // Goes to the fake directly, as a user's Back does, so the sync learns of it only when it
      // lands.
      history.go(-1)
      history.landAll()
      expect(open).toHaveLength(1)
      expect(shownUrls()).toEqual(['/', '/a'])
    }
  })

  it('undoes a step forward to a popup that is closed', () => {
    show([popup('a'), popup('b')])
    history.go(-2)
    history.landAll()
    history.go(2)
    history.landAll()
    expect(open).toEqual([])
    expect(shownUrls()).toEqual(['/'])
  })

  it('writes a new address to the page once a step back has landed', () => {
    show([popup('a')])
    show([])
    sync.replacePageUrl('/like')
    // The current place still belongs to the popup here, so writing at once would put the page's
    // address in the wrong place.
    expect(history.url).toBe('/a')
    history.landAll()
    expect(shownUrls()).toEqual(['/like'])
  })

  it('lets the page be left only when everything has landed', async () => {
    const leave = vi.fn()
    show([popup('a')])
    show([])
    const left = sync.whenSettled().then(leave)
    // Gives a promise that was already resolved the turn it needs to call `leave`, so that the
    // next check would notice.
    await Promise.resolve()
    expect(leave).not.toHaveBeenCalled()
    history.landAll()
    await left
    expect(history.url).toBe('/')
  })

  it('asks again for a step that the browser has lost', () => {
    show([popup('a')])
    show([])
    // Empties the queue without landing it, so only a timer of the sync can bring the step back.
    history.steps = []
    vi.advanceTimersByTime(2000)
    history.landAll()
    expect(shownUrls()).toEqual(['/'])
  })

  it('loads the page anew when Back goes below what was open before a reload', () => {
    start(
      new FakeHistory(
        ['/', '/a', '/b'],
        [0, 1, 2].map(depth => ({ popupDepth: depth, popupKey: '' })),
      ),
    )
    show([popup('c')])
    history.go(-1)
    history.landAll()
    // This Back reached '/b', where the page was loaded. The next one reaches '/a', which this
    // load has never opened.
    expect(history.reloads).toBe(0)
    history.go(-1)
    history.landAll()
    expect(history.reloads).toBe(1)
  })

  it('shows a new address of the page once the popup above it is closed', () => {
    show([popup('a')])
    sync.replacePageUrl('/like')
    expect(shownUrls()).toEqual(['/', '/a'])
    show([])
    history.landAll()
    expect(shownUrls()).toEqual(['/like'])
  })

  it('agrees with the stack after any order of opening, closing, Back and late landings', () => {
    let seed = 1
    const random = (below: number) => {
      // The fixed seed makes each run repeat the same sequence, so a failure can be reproduced.
      // The first two values are 48271 and 182605794.
      seed = (seed * 48271) % 2147483647
      return seed % below
    }
    for (let round = 0; round < 200; round++) {
      start()
      for (let step = 0; step < 60; step++) {
        // May equal the length of the list; act 4 then removes nothing and reports an unchanged
        // stack.
        const index = random(open.length + 1)
        // An act whose condition fails falls through to a landing. The first round begins so:
        // 182605794 gives act 6, but with nothing open there is no room to go back.
        const act = random(9)
        if (act < 3) show([...open, popup(`${round}-${step}`)])
        else if (act === 3) show(open.slice(0, -1))
        else if (act === 4) show(open.filter((_, at) => at !== index))
        else if (act === 5) show(random(4) === 0 ? [] : open)
        else if (act === 6 && history.hasRoomToGoBack) {
          history.go(-1)
          history.land(true)
        } else if (act === 7 && open.length > 0) {
          // Keeps the key and changes the url, so the same popup has to get a new address and not
          // a second place.
          show([...open.slice(0, -1), { ...open[open.length - 1], url: `/new-${step}` }])
        } else history.land(random(2) === 0)
      }
      history.landAll()
      expect(shownUrls()).toEqual(['/', ...open.map(({ url }) => url)])
      expect(history.state).toMatchObject({ popupDepth: open.length })
    }
  })
})

describe('history of a layout that opens screens by their addresses', () => {
  function load(places = new FakeHistory(['https://before.example/', '/'])) {
    history = places
    const show = (popups: HistoryPlace[]) => {
      open = popups
      sync.setPopups(popups)
    }
    sync = createHistorySync({
      port: history,
      onBack: places => show(open.slice(0, -places)),
      onForward: show,
    })
    history.onPopstate = sync.handlePopstate
    // Loading again with the same fake stands for a reload: the places and their states survive,
    // while the sync and `open` are built anew.
    show(sync.resume())
  }

  it('closes only what was asked for when a step forward lands before the step back', () => {
    load()
    show(['a', 'b', 'c'].map(popup))
    history.go(-1)
    history.landAll()
    // At this point a and b are open. The step forward to c is queued before b is closed, and its
    // landing must not bring c back.
    history.go(1)
    show([popup('a')])
    history.landAll()
    expect(open).toEqual([popup('a')])
    expect(history.url).toBe('/a')
  })

  it('finds everything again after any order of opening, closing, Back, Forward and loading anew', () => {
    let seed = 1
    const random = (below: number) => {
      seed = (seed * 48271) % 2147483647
      return seed % below
    }
    for (let round = 0; round < 200; round++) {
      load()
      for (let step = 0; step < 60; step++) {
        const act = random(8)
        const index = random(open.length + 1)
        if (act < 3) show([...open, popup(`${round}-${step}`)])
        else if (act === 3) show(open.filter((_, at) => at !== index))
        else if (act === 4 && history.hasRoomToGoBack) {
          history.go(-1)
          history.land(true)
        } else if (act === 5) {
          // May aim past the last place, where the fake drops the step, and may stay queued while
          // other acts follow.
          history.go(1 + random(3))
          if (random(2) === 0) history.land()
        } else if (act === 6) history.land(random(2) === 0)
        else if (act === 7) {
          // Steps still in the queue would land in the new sync, which never asked for them.
          history.landAll()
          const before = open
          load(history)
          expect(open).toEqual(before)
        }
      }
      history.landAll()
      // On the way back each place shows what is open there, whatever stood in it before a step forward.
      for (let depth = open.length; depth >= 0; depth--) {
        expect(open).toHaveLength(depth)
        expect(history.url).toBe(open.at(-1)?.url ?? '/')
        expect(history.state).toMatchObject({ popupDepth: depth })
        // Stops at depth 0, since one more step would leave the page.
        if (depth > 0) history.go(-1)
        history.landAll()
      }
      expect(history.reloads).toBe(0)
    }
  })
})
