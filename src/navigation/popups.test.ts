// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { onAddressChange } from './history/historySync'
import {
  clearStack,
  closeOnceCovered,
  holdBack,
  openStack,
  popStack,
  replaceAddressOf,
  replaceQuery,
  usePopupStackStore,
} from './popupStack'
import type { PlainScreenId } from './ScreenParams'
import '#/phone/wire'
import { screens } from './screens'
import { PURCHASE_POPUP_LOCK, useMarketingLockStore } from './useMarketingLockStore'

// The logger keeps the console that it finds when it loads.
vi.hoisted(() => {
  // Hoisting puts this ahead of the imports, which would otherwise load the logger first.
  for (const method of ['debug', 'error'] as const) console[method] = () => {}
})

const { SearchWrapper, PostDetail, TaskView, LoginPopup, Onboarding, OldUserPayGuide, UpgradeToAnnualPopup } =
  PopupId

const stack = () => usePopupStackStore.getState()
const locks = () => useMarketingLockStore.getState()
/**
 * Leaves out entries not drawn yet as well as those on their way out: `remove` sets `visible` to
 * false at once, but the entry stays in the stack until the exit time has passed. Tests that care
 * about removal read the raw stack instead.
 */
const openIds = () =>
  stack()
    .stack.filter(({ visible }) => visible)
    .map(({ id }) => id)
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

/**
 * The ids are asked for in one moment, before any of them is visible. The millisecond afterwards
 * runs the zero timeout in `push` that shows them.
 */
async function open(...ids: PopupId[]) {
  for (const id of ids) openStack(id as PlainScreenId)
  await pass(1)
}

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(async () => {
  clearStack()
  locks().clearAllLocks()
  // Closes still waiting in `remove` finish on the fake clock here; with the real timers back,
  // their timeouts would not fire.
  await pass(1000)
  vi.useRealTimers()
})

describe('opening and closing', () => {
  it('closes the upper one of two popups with the same id and hands back its props', async () => {
    openStack(PostDetail, { postId: 'a' })
    openStack(PostDetail, { postId: 'b' })
    await open(LoginPopup)
    // Not awaited on purpose: without a guard, `popStack` runs synchronously as far as the exit
    // wait, so "b" is hidden by the next line.
    const closed = popStack(PostDetail)
    expect(openIds()).toEqual([PostDetail, LoginPopup])
    await pass(screens.times().exit)
    expect(await closed).toEqual({ postId: 'b' })
    expect(await popStack(TaskView)).toBeUndefined()
  })

  it('closes a popup that nobody needs any more before it has been drawn', async () => {
    await open(PostDetail)
    openStack(TaskView, {})
    // Passing the id matters: without one, `popStack` looks at visible entries only and would
    // close PostDetail. The pending timeout then finds the key in `closingKeys` and never shows
    // TaskView.
    void popStack(TaskView)
    await pass(screens.times().exit)
    expect(stack().stack.map(({ id }) => id)).toEqual([PostDetail])
  })

  it('closes a screen that has led on without asking it, and no newer one with the same id', async () => {
    await open(PostDetail, TaskView)
    const [below, leading] = stack().stack
    const guard = vi.fn(() => Promise.reject())
    usePopupStackStore.setState({ disableBackRules: { [leading.key]: guard } })
    openStack(TaskView, {})
    // Has to come before any time passes: `findTop` skips the newer TaskView while it is invisible
    // and so picks the leading one. After `pass(1)` it would pick the newer.
    closeOnceCovered(TaskView)
    await pass(1)
    const next = stack().stack[2]
    await pass(1000)
    expect(stack().stack.map(({ key }) => key)).toEqual([below.key, next.key])
    expect(guard).not.toHaveBeenCalled()
  })

  it('never gives two screens the same key', async () => {
    const random = vi.spyOn(Math, 'random').mockReturnValue(0.123451)
    await open(TaskView)
    // Both 0.123451 and 0.123449 become "0.12345" with five digits, so the second key collides and
    // `createKey` draws again, this time getting 0.70000.
    random.mockReturnValueOnce(0.123449).mockReturnValue(0.7)
    await open(TaskView)
    random.mockRestore()
    expect(new Set(stack().stack.map(({ key }) => key)).size).toBe(2)
  })

  it('opens one page for a double click', async () => {
    for (const detail of [1, 2]) {
      // The browser says which event it is handling.
      vi.stubGlobal('event', new MouseEvent('click', { detail }))
      openStack(PostDetail, { postId: 'a' })
    }
    vi.unstubAllGlobals()
    await pass(1)
    expect(openIds()).toEqual([PostDetail])
  })

  it('opens one screen when it is asked for twice in the same moment', async () => {
    openStack(PostDetail, { postId: 'a' })
    // Dropped, since the entry below has the same id and equal parameters and isn't visible yet.
    // "b" differs and gets in; the last "b" gets in too, because by then the one below is visible.
    openStack(PostDetail, { postId: 'a' })
    openStack(PostDetail, { postId: 'b' })
    await pass(1)
    openStack(PostDetail, { postId: 'b' })
    expect(stack().stack.map(({ props }) => props.postId)).toEqual(['a', 'b', 'b'])
  })

  it('keeps the address of a screen that opened in the same moment', async () => {
    openStack(PostDetail, { postId: 'a' })
    // The login has no address of its own and takes the one below, which `push` finds through
    // `getOpen` even though PostDetail isn't drawn yet.
    await open(LoginPopup)
    expect(window.location.pathname).toBe('/post/a')
  })

  it('takes a closed popup off the stack, whoever fails to hear of it', async () => {
    const report = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
    // `remove` syncs the history before it waits and filters the stack. If this error came through
    // there, the closed entry would stay in the stack for good.
    const stop = onAddressChange(() => {
      throw new Error('reports are down')
    })
    openStack(PostDetail, { postId: 'a' })
    await pass(1)
    replaceQuery('/post/a', () => '?from=share')
    void popStack()
    openStack(SearchWrapper, { keyword: 'cat' })
    await pass(1000)
    expect(stack().stack.map(({ id }) => id)).toEqual([SearchWrapper])
    expect(report).toHaveBeenCalled()
    stop()
    report.mockRestore()
  })

  it('writes a late filter or name into the address of its own screen, or nowhere', async () => {
    openStack(SearchWrapper, { keyword: 'cat' })
    openStack(PostDetail, { postId: 'a' })
    await open(LoginPopup)
    // Changes the lowest entry alone, because PostDetail above it has an address of its own.
    replaceQuery('/search', query => `${query}&sortType=new`)
    // No open screen has this path and the page below doesn't either, so nothing is written.
    replaceQuery('/faceswap', () => '?labelId=7')
    // The login on top shows the address of PostDetail, so both entries change, and the address
    // bar with them.
    replaceAddressOf('/post/a', () => '/post/b')
    expect(stack().stack.map(({ url }) => url)).toEqual([
      '/search?keyword=cat&sortType=new',
      '/post/b',
      '/post/b',
    ])
    expect(window.location.pathname).toBe('/post/b')
  })

  it('gives Back to what lies above the popups, and its place in the history away with it', async () => {
    await open(PostDetail)
    const onBack = vi.fn()
    holdBack(onBack)
    // One popup and one layer: both count as places in the history.
    expect(history.state.popupDepth).toBe(2)
    // The browser has gone back by one.
    history.replaceState({ ...history.state, popupDepth: 1 }, '')
    dispatchEvent(new PopStateEvent('popstate'))
    // The one step back is used up by the layer, which leaves a count of 0 for `stackEnd.close`,
    // so PostDetail stays.
    expect(onBack).toHaveBeenCalledOnce()
    expect([openIds(), history.state.popupDepth]).toEqual([[PostDetail], 1])
  })

  it('hides what a full-screen popup covers, unless that closes before it has arrived', async () => {
    await open(PostDetail, TaskView)
    // TaskView is hidden before the enter time is over, so the timer that would freeze PostDetail
    // finds nothing visible above it.
    void popStack()
    await pass(500)
    expect(stack().stack[0].freeze).toBe(false)
    await open(TaskView)
    await pass(500)
    expect(stack().stack[0].freeze).toBe(true)
    // Thawing happens in the same synchronous step as hiding the upper one, so no time has to
    // pass.
    void popStack()
    expect(stack().stack[0].freeze).toBe(false)
  })

  it('asks a popup that wants to stay once for each attempt', async () => {
    await open(PostDetail)
    const [{ key }] = stack().stack
    let answer = { allow: () => {}, refuse: () => {} }
    const guard = vi.fn(
      () =>
        new Promise<void>((allow, refuse) => {
          answer = { allow, refuse }
        }),
    )
    usePopupStackStore.setState({ disableBackRules: { [key]: guard } })

    // The guard runs inside the first `popStack` call, so `answer` is set already. The second call
    // finds that promise in `askedGuards` and shares its refusal.
    const attempts = Promise.allSettled([popStack(), popStack()])
    answer.refuse()
    expect((await attempts).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
    expect(guard).toHaveBeenCalledTimes(1)
    expect(openIds()).toEqual([PostDetail])

    // The refusal has removed the old promise from `askedGuards`, so this attempt asks the guard
    // afresh and `answer` holds new functions.
    void popStack()
    answer.allow()
    await pass(1)
    expect(guard).toHaveBeenCalledTimes(2)
    expect(openIds()).toEqual([])
  })
})

describe('start-up offers', () => {
  it('take the screen one after the other, in the order in which they asked', async () => {
    const turns: string[] = []
    void locks()
      .addMarketingLock(Onboarding)
      .then(() => turns.push('onboarding'))
    void locks()
      .addMarketingLock(OldUserPayGuide)
      .then(() => turns.push('discount'))
    void locks()
      .addMarketingLock(UpgradeToAnnualPopup)
      .then(() => turns.push('yearly plan'))
    // Released while still waiting, this offer loses its turn: "discount" never appears below.
    locks().releaseMarketingLock(OldUserPayGuide)
    await open(Onboarding)
    expect(turns).toEqual(['onboarding'])
    void popStack()
    // `remove` releases the lock only after the exit time, so the next offer can't start earlier.
    await pass(screens.times().exit)
    expect(turns).toEqual(['onboarding', 'yearly plan'])
  })

  it('let ordinary popups wait, once each, and open them in their order afterwards', async () => {
    void locks().addMarketingLock(PURCHASE_POPUP_LOCK)
    // The purchase page gets past the lock; the others wait, and the second TaskView adds nothing
    // to the queue.
    await open(TaskView, LoginPopup, TaskView, PopupId.AppPurchasePageSVIP)
    expect(openIds()).toEqual([PopupId.AppPurchasePageSVIP])
    void popStack()
    // The extra milliseconds let the first waiting screen become visible after the release. The
    // next one follows separately, within another 60.
    await pass(screens.times().exit + 2)
    expect(openIds()).toEqual([TaskView])
    await pass(60)
    expect(openIds()).toEqual([TaskView, LoginPopup])
  })

  it('lose the screen without any tap when they never show', async () => {
    void locks().addMarketingLock(OldUserPayGuide)
    await open(TaskView)
    // With the millisecond from `open`, 19,001 have passed and the lock still holds; by 21,001 it
    // has lapsed by itself.
    await pass(19_000)
    expect(openIds()).toEqual([])
    await pass(2000)
    expect(openIds()).toEqual([TaskView])
  })

  it('give it up when everything is cleared', async () => {
    void locks().addMarketingLock(Onboarding)
    await open(Onboarding)
    // This bypasses `remove`, so `clearStack` itself releases the lock of each entry, without an
    // exit wait.
    clearStack()
    await open(TaskView)
    expect(openIds()).toEqual([TaskView])
  })
})
