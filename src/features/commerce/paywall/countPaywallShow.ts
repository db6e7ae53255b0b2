import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { queryPlaySubscriptions } from '#/domain/plans/store/storeProducts'
import { currentUser } from '#/foundation/state/currentUser'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'

/** By user: how many paywalls they have seen on their last day with one. */
type ShownPaywalls = Record<string, { count: number; date: number }>

/** To be called when a paywall shows: counts it for the user, and asks for the prices if the store still owes them. */
export function countPaywallShow(): void {
  queryPlaySubscriptions()
  useUserBehaviorStore.getState().addPurchasePopupCount()
  const { id: userId } = currentUser
  if (!userId) return
  const key = STORAGE_KEYS.PAID_RETENTION_C_POPUP
  const shown = parseJson<ShownPaywalls | null>(localStorage.getItem(key)) || {}
  const today = new Date().setHours(0, 0, 0, 0)
  const count = shown[userId]?.date === today ? shown[userId].count : 0
  localStorage.setItem(key, JSON.stringify({ ...shown, [userId]: { count: count + 1, date: today } }))
}
