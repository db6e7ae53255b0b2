import { type PurchaseWish, purchaseReason } from '#/analytics/purchases/purchaseReason'
import type { UserId } from '#/foundation/api/records/common'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const MAX_KEPT = 20

/** An order that the store was asked to fill. */
export interface StoreOrder {
  id: string
  /** Whoever ordered gets it, whoever is signed in when the store answers. */
  userId: UserId
  sold: 'plan' | 'pack'
  /** For its events. */
  wish?: PurchaseWish
  /** The store itself tells the server of changes to a running plan. */
  isToldByStore?: boolean
  /** Proves that the store was paid. */
  receipt?: string
  /** What the server calls the payment, if this client has ordered it. */
  paymentId?: string
  /** Until then the store may say more, the money come, or the server accept it. Who pays again before pays for both. */
  pendingUntil?: number
  /** The server has seen the receipt or told of the payment: a second receipt for the same order is the same money. */
  isDone?: boolean
}

/** Where the storage is full, the page at least remembers them. */
const unsaved = new Map<string, StoreOrder>()

/** They outlive the page: the store may answer after it was loaded anew. */
export function readStoreOrders(): StoreOrder[] {
  const orders = encryptedLocalStorage.getItem<StoreOrder[]>(STORAGE_KEYS.STORE_ORDERS)
  const saved = Array.isArray(orders) ? orders : []
  return [...unsaved.values(), ...saved.filter(({ id }) => !unsaved.has(id))]
}

/** The order that a payment is for, unless it was made elsewhere. */
export const orderOfPayment = (paymentId: string): StoreOrder | undefined =>
  readStoreOrders().find(order => order.paymentId === paymentId)

/** What a payment was made for; of one that was ordered elsewhere, the latest wish. */
export const wishOfPayment = (paymentId: string): PurchaseWish =>
  orderOfPayment(paymentId)?.wish ?? purchaseReason.getWish()

export const isAwaited = ({ isDone, pendingUntil = 0 }: StoreOrder): boolean =>
  !isDone && pendingUntil > Date.now()

export const isPaymentPending = (userId: UserId): boolean =>
  readStoreOrders().some(order => order.userId === userId && isAwaited(order))

/** The server has told of a payment. Nothing is left to be shown or asked for it. */
export function closeStoreOrder(paymentId: string): void {
  const order = orderOfPayment(paymentId)
  if (order) keepStoreOrder({ ...order, receipt: undefined, isDone: true })
}

export function keepStoreOrder(order: StoreOrder): void {
  const others = readStoreOrders().filter(({ id }) => id !== order.id)
  try {
    encryptedLocalStorage.setItem(STORAGE_KEYS.STORE_ORDERS, [order, ...others].slice(0, MAX_KEPT))
    unsaved.clear()
  } catch {
    unsaved.set(order.id, order)
  }
}
