import type { PlanProduct } from '#/account/model/planProducts'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'

/** A price of the host's store for a plan. */
export interface PlayPriceOption {
  currency: string
  priceSize: number
  originalPrice: number
  hasDiscount?: boolean
}

/** Asks the host for the store's plans; they arrive in `window.subscriptionInfoList`. */
export function queryPlaySubscriptions(): void {
  if (platform.isInApp && !window.subscriptionInfoList) hostBridge.queryGooglePlayAllSubscribeInfo?.()
}

export function queryPlayOneTimeProducts(): void {
  if (platform.isInApp && !window.oneTimeProductInfoList) hostBridge.queryGooglePlayAllOneTimeProductsInfo?.()
}

/** Up to two prices of a plan, the cheapest first. None until the store's offers are sold here. */
export const getPlayDiscountOptions = (_plan: PlanProduct | undefined): PlayPriceOption[] => []

/** Whether somebody who never subscribed gets the first week cheaper. Nobody until the offers are sold here. */
export const hasPlayWeeklyDiscount = (): boolean => false
