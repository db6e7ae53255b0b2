import { createInjectable } from '#/foundation/util/createInjectable'

/** Opens the paywall for a place in the client. Nothing happens until the paywalls have loaded. */
export const purchaseInjectable = createInjectable({
  openPurchasePopup(_location: string): void {},
})
