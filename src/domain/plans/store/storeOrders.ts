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
  /** The store itself tells the server of changes to a running plan. */
  isToldByStore?: boolean
  /** Proves that the store was paid. */
  receipt?: string
  /** The server has seen the receipt: a second one for the same order is the same money. */
  isDone?: boolean
}

/** They outlive the page: the store may answer after it was loaded anew. */
export function readStoreOrders(): StoreOrder[] {
  const orders = encryptedLocalStorage.getItem<StoreOrder[]>(STORAGE_KEYS.STORE_ORDERS)
  return Array.isArray(orders) ? orders : []
}

export function keepStoreOrder(order: StoreOrder): void {
  const others = readStoreOrders().filter(({ id }) => id !== order.id)
  try {
    encryptedLocalStorage.setItem(STORAGE_KEYS.STORE_ORDERS, [order, ...others].slice(0, MAX_KEPT))
  } catch {
    // A full storage must not stop a purchase: the store tells the server, too.
  }
}
