import { create } from 'zustand'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'

/** A lock that stands for several popups. Two sets are the same lock only if they are the same object. */
class PopupIdSet {
  constructor(readonly id: PopupId[]) {}

  in(id: PopupId): boolean {
    return this.id.includes(id)
  }
}

export type MarketingLock = PopupId | PopupIdSet

/** The renewal offer opens its paywall through the paywall dispatcher, so it locks the paywall. */
export const PURCHASE_POPUP_LOCK = new PopupIdSet([PopupId.AppPurchasePageSVIP])

/** A lock whose popup has not shown for this long is given up, so that no tap stays without an answer. */
const STALE_LOCK_MS = 20_000
const REPLAY_INTERVAL_MS = 50

type LockOrNone = MarketingLock | undefined

/** Whether an opened popup is the one that the lock was taken for. */
export const lockCoversId = (lock: LockOrNone, id: PopupId | undefined): boolean =>
  lock !== undefined && id !== undefined && (lock === id || (lock instanceof PopupIdSet && lock.in(id)))

/** Whether releasing `id` gives up the lock: by the lock itself or by a popup that it covers. */
const lockMatchesId = (lock: LockOrNone, id: LockOrNone): boolean =>
  lock !== undefined &&
  id !== undefined &&
  (lock === id || (lock instanceof PopupIdSet && !(id instanceof PopupIdSet) && lock.in(id)))

interface MarketingLockState {
  lock?: MarketingLock
  lockTimestamp?: number
  /** The popup that the lock was taken for has opened. */
  lockedPopupVisible: boolean
  pendingLock: { id: MarketingLock; resolve: (id: MarketingLock) => void }[]
  /** Ordinary popups that were asked for meanwhile. They open one after the other once the screen is free. */
  pendingStack: { id: PopupId; open: () => void }[]
  /** Resolves once the caller holds the screen; never, if it withdraws before. */
  addMarketingLock: (id: MarketingLock) => Promise<MarketingLock>
  /** Gives up the lock, or the place in the queue for it. */
  releaseMarketingLock: (id: MarketingLock) => void
  /** Releases a lock whose popup never showed; answers whether there was one. */
  checkLockBeforeAction: (maxAgeMs?: number) => boolean
  /** Opens an ordinary popup later, however often it is asked for. */
  waitForScreen: (id: PopupId, open: () => void) => void
  clearAllLocks: () => void
}

const FREE = { lock: undefined, lockTimestamp: undefined, lockedPopupVisible: false }

/** Lets one start-up offer at a time hold the screen, in the order in which they asked; ordinary popups wait. */
export const useMarketingLockStore = create<MarketingLockState>()((set, get) => {
  let staleTimer: ReturnType<typeof setTimeout> | undefined

  const hold = (lock: MarketingLock, rest: Partial<MarketingLockState> = {}) => {
    set({ ...rest, lock, lockTimestamp: Date.now(), lockedPopupVisible: false })
    clearTimeout(staleTimer)
    staleTimer = setTimeout(() => get().checkLockBeforeAction(STALE_LOCK_MS - 1), STALE_LOCK_MS)
  }

  const free = () => {
    clearTimeout(staleTimer)
    set(FREE)
  }

  return {
    ...FREE,
    pendingLock: [],
    pendingStack: [],

    addMarketingLock: id =>
      new Promise(resolve => {
        const { lock, pendingLock } = get()
        if (lock !== undefined && lock !== id) {
          // The candidate gets back the very value it asked with.
          set({ pendingLock: [...pendingLock, { id, resolve: () => resolve(id) }] })
          return
        }
        if (lock === undefined) hold(id)
        resolve(id)
      }),

    releaseMarketingLock: id => {
      const { lock, pendingLock } = get()
      if (lock === undefined) return
      if (!lockMatchesId(lock, id)) {
        set({ pendingLock: pendingLock.filter(candidate => !lockMatchesId(candidate.id, id)) })
        return
      }
      const [next, ...rest] = pendingLock
      if (next) {
        hold(next.id, { pendingLock: rest })
        next.resolve(next.id)
        return
      }
      free()
      const { pendingStack } = get()
      set({ pendingStack: [] })
      for (const [index, { open }] of pendingStack.entries()) setTimeout(open, index * REPLAY_INTERVAL_MS)
    },

    checkLockBeforeAction: (maxAgeMs = STALE_LOCK_MS) => {
      const { lock, lockTimestamp = 0, lockedPopupVisible, releaseMarketingLock } = get()
      if (lock === undefined || lockedPopupVisible || Date.now() - lockTimestamp <= maxAgeMs) return false
      logger.error(LogCategory.BUSINESS_ERROR, 'A start-up offer held the screen without showing', lock)
      releaseMarketingLock(lock)
      return true
    },

    waitForScreen: (id, open) => {
      const { pendingStack } = get()
      if (!pendingStack.some(request => request.id === id))
        set({ pendingStack: [...pendingStack, { id, open }] })
    },

    clearAllLocks: () => {
      free()
      set({ pendingLock: [], pendingStack: [] })
    },
  }
})
