/*
 * Opens and closes popups as entries of one stack and keeps the browser history in step with it.
 * Opening adds a hidden entry, syncs the history and shows the entry a moment later; while a
 * start-up offer holds the lock, an ordinary popup goes into `pendingStack` instead. Closing asks
 * the popup's guard, gives up the place in the history at once, and drops the entry and its
 * marketing lock after the exit time. Back arrives through `backHandler.close`, which serves the
 * layers above the popups first.
 */
import { create } from 'zustand'
import { contentEvents } from '#/foundation/events/contentEvents'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { networkHooks } from '#/foundation/net/networkHooks'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { PopupId } from '#/foundation/popupIds'
import {
  type PopupProps,
  type PopupStackEntry,
  type PopupStackState,
  popupStackRef,
} from '#/foundation/popupStackRef'
import { loginPromptHooks } from '#/foundation/util/loginPromptHooks'
import { wait } from '#/foundation/util/wait'
import { backHandler, historySync } from './history/historySync'
import { popupViews } from './popupViews'
import { lockCoversId, MARKETING_POPUP_IDS, useMarketingLockStore } from './useMarketingLockStore'

/** The popup above has finished entering by then. */
const FREEZE_DELAY_MS = 400
/** Containers end their exit animation within this time. */
export const EXIT_MS = 300

/** Full-screen popups: what they cover is not drawn meanwhile. */
const FREEZING_POPUP_IDS: ReadonlySet<PopupId> = new Set([
  PopupId.SearchWrapper,
  PopupId.TaskView,
  PopupId.EmailAndPhoneLoginPopup,
  PopupId.PostEditor,
  PopupId.TopicDetail,
  PopupId.PersonalPopup,
  PopupId.UserInfoEditPopup,
  PopupId.EmojiResult,
])

const createKey = (id: number) => `${id}_${Math.random().toFixed(5)}`

/** Every screen but the tab pages is an entry of this stack, opened by its id. */
export const usePopupStackStore = create<PopupStackState>()((set, get) => {
  /** Entries on their way out: off the history already, on the screen for a moment longer. */
  const closingKeys = new Set<string>()
  /** Guards that are deciding; a second wish to close waits for the same answer. */
  const askedGuards = new Map<string, Promise<unknown>>()

  /** What lies above the popups and takes the next Back. */
  let layers: { key: string; onBack: () => void }[] = []

  const changeEntry = (key: string, change: Partial<PopupStackEntry>) =>
    set(({ stack }) => ({ stack: stack.map(entry => (entry.key === key ? { ...entry, ...change } : entry)) }))

  const getOpen = () => get().stack.filter(entry => !closingKeys.has(entry.key))

  // Layers come last and repeat the top popup's address: two popups and one layer make three
  // places, the last two with the same address.
  function syncHistory() {
    const popups = getOpen().map(({ key, url }) => ({ key, url: localizePath(url) }))
    const url = popups.at(-1)?.url ?? historySync.pageUrl
    historySync.setPopups([...popups, ...layers.map(({ key }) => ({ key, url }))])
  }

  // With a popup open, the new address belongs to that popup and the page's own stays unchanged.
  function replaceAddress(url: string) {
    const top = getOpen().at(-1)
    if (!top) {
      historySync.replacePageUrl(url)
      return
    }
    changeEntry(top.key, { url })
    syncHistory()
  }
  // On the phone only popups have places of their own in the history.
  pageHistory.inject({ push: replaceAddress, replace: replaceAddress })

  // Skips entries not yet shown and those on their way out, so a popup can't be popped in the same
  // tick in which it was opened.
  const findTop = (id?: PopupId) =>
    get().stack.findLast(entry => entry.visible && (id === undefined || entry.id === id))

  function askGuard(key: string): Promise<unknown> | undefined {
    const guard = get().disableBackRules[key]
    if (!guard) return undefined
    // Forgotten once it settles, so a later attempt asks anew. A refusal rejects, which ends
    // `close` before it touches the stack.
    const answer = askedGuards.get(key) ?? guard().finally(() => askedGuards.delete(key))
    askedGuards.set(key, answer)
    return answer
  }

  async function close({ key }: PopupStackEntry): Promise<PopupProps | undefined> {
    const decision = askGuard(key)
    if (decision) await decision
    // Read after the guard has answered, as the stack may have changed meanwhile. Of two callers
    // that waited for the same answer, the second finds the key in `closingKeys` and gets
    // undefined.
    const { stack } = get()
    const index = stack.findIndex(entry => entry.key === key)
    if (index < 0 || closingKeys.has(key)) return undefined

    const { id, props } = stack[index]
    contentEvents.emit('popupClosed', { type: id, key })
    closingKeys.add(key)
    set({
      stack: stack.map((entry, at) => {
        if (at === index) return { ...entry, visible: false }
        // The entry below is drawn again before the exit starts, so that the leaving popup
        // uncovers its content.
        return at === index - 1 ? { ...entry, freeze: false } : entry
      }),
    })
    syncHistory()

    await wait(EXIT_MS)
    closingKeys.delete(key)
    set(state => ({ stack: state.stack.filter(entry => entry.key !== key) }))
    // Released after the exit, so that the next offer in the queue gets the screen when this popup
    // has gone.
    useMarketingLockStore.getState().releaseMarketingLock(id)
    return props
  }

  popupStackRef.inject({
    holdBack: onBack => {
      const layer = { key: createKey(-1), onBack }
      layers = [...layers, layer]
      syncHistory()
      return () => {
        if (!layers.includes(layer)) return
        layers = layers.filter(other => other !== layer)
        syncHistory()
      }
    },
  })

  /** The browser is back already. What a guard keeps open gets its place in the history again. */
  backHandler.close = places => {
    const leavingLayers = layers.slice(-places).reverse()
    // Taken off before the callbacks run, so an undo called from `onBack` finds its layer missing
    // and does nothing. With two layers and three places, both layers go and one popup closes.
    layers = layers.slice(0, layers.length - leavingLayers.length)
    for (const { onBack } of leavingLayers) onBack()
    const count = places - leavingLayers.length
    // Zero needs its own case: `slice(-0)` would return the whole stack.
    const leaving = count > 0 ? getOpen().slice(-count).reverse() : []
    for (const entry of leaving) close(entry).catch(() => {})
    // Unguarded popups are in `closingKeys` by now, because `close` runs without a pause up to its
    // exit wait; one whose guard is still deciding counts as open.
    syncHistory()
  }

  return {
    stack: [],
    pendingStack: [],
    pendingSteps: 0,
    disableBackRules: {},

    hasStack: () => get().stack.some(entry => entry.visible),

    openStack: (id, props = {}, url) => {
      const marketing = useMarketingLockStore.getState()
      marketing.checkLockBeforeAction()
      // Read anew, since the check above may have released a stale lock or passed it to the next
      // offer.
      const { lock, lockedPopupVisible } = useMarketingLockStore.getState()
      // What somebody taps inside an offer that is on the screen (a login, a list of avatars) belongs to it.
      const isAskedForInside = lockedPopupVisible && navigator.userActivation?.isActive
      if (lock !== undefined && !MARKETING_POPUP_IDS.has(id) && !isAskedForInside) {
        const { pendingStack } = get()
        if (pendingStack.some(request => request.id === id)) return
        set({ pendingStack: [...pendingStack, { id, props: props as PopupProps, withUrl: url }] })
        return
      }
      // From here on `checkLockBeforeAction` no longer gives up the lock for its age.
      if (lockCoversId(lock, id)) useMarketingLockStore.setState({ lockedPopupVisible: true })

      const key = createKey(id)
      const below = findTop()
      const entry: PopupStackEntry = {
        Component: popupViews.getPopupView(id),
        props: props as PopupProps,
        id,
        key,
        visible: false,
        url: url ?? below?.url ?? historySync.pageUrl,
        freeze: false,
      }
      set(({ stack }) => ({ stack: [...stack, entry] }))
      syncHistory()
      contentEvents.emit('popupOpened', { type: id, key })

      setTimeout(() => {
        // Back can close an entry before this timer runs; it must not turn visible again during
        // its exit.
        if (closingKeys.has(key)) return
        if (get().stack.some(other => other.key === key)) changeEntry(key, { visible: true })
        else logger.error(LogCategory.GLOBAL, `The popup just opened has disappeared: ${entry.url}`)
      })
      if (below && FREEZING_POPUP_IDS.has(id)) {
        setTimeout(() => {
          const { stack } = get()
          // Looked up again after the delay: if the popup above closed after 100 ms and nothing
          // else visible covers this entry, it must stay drawn.
          const index = stack.findIndex(other => other.key === below.key)
          if (index >= 0 && stack.slice(index + 1).some(other => other.visible))
            changeEntry(below.key, { freeze: true })
        }, FREEZE_DELAY_MS)
      }
    },

    popStack: async id => {
      const entry = findTop(id)
      return entry && close(entry)
    },

    // Skips guards and exit time. One event stands for the whole stack: listeners go by the key
    // `clear_all`, while the type is merely that of the lowest entry.
    clear: () => {
      const { stack } = get()
      if (stack.length === 0) return
      contentEvents.emit('popupClosed', { type: stack[0].id, key: 'clear_all' })
      set({ stack: [] })
      syncHistory()
      for (const { id } of stack) useMarketingLockStore.getState().releaseMarketingLock(id)
    },
  }
})

popupStackRef.inject({ store: usePopupStackStore })

networkHooks.inject({
  blackListHandle: () => {
    const { stack, openStack } = usePopupStackStore.getState()
    if (!stack.some(entry => entry.id === PopupId.AccountSuspensionPopup))
      openStack(PopupId.AccountSuspensionPopup)
  },
})

loginPromptHooks.inject({
  mobileNotLoginWithReason: reason => usePopupStackStore.getState().openStack(PopupId.LoginPopup, { reason }),
})
