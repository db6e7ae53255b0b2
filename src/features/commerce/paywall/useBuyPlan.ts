import { useRef, useState } from 'react'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import type { CommercialProperties } from '#/analytics/events/CommercialEvents'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { launchPlaySubscription } from '#/domain/plans/store/buyFromStore'
import { DISCOUNT_KEY_SUFFIX } from '#/domain/plans/store/priceOptions'

interface PlanPurchase {
  productInfo: PlanProduct | undefined
  /** The price that the button stands for: the store then charges this one, be it introductory or full. */
  option: PlayPriceOption | undefined
  /** The running plan changes, instead of another one beginning. */
  isUpgrade: boolean
  /** What the event adds to what it knows of the plan. */
  properties: CommercialProperties
}

/** Buys a plan from the app's store. Until that is over, further taps do nothing. */
export function useBuyPlan() {
  const [isBuying, setIsBuying] = useState(false)
  const isBusy = useRef(false)

  async function buyPlan({ productInfo, option, isUpgrade, properties }: PlanPurchase): Promise<void> {
    if (!productInfo || !option || isBusy.current) return
    isBusy.current = true
    setIsBuying(true)
    const { app_id, tag_id } = purchaseReason.get()
    commercialEventCache.dataWareHandle('pricing_premium_subscribe_click', {
      app_id,
      tag_id,
      period: productInfo.billInterval,
      product_type: productInfo.level,
      open_free_trial: 'close_free',
      is_upgrade: isUpgrade,
      ...properties,
    })
    const isOriginPrice = !option.key.endsWith(DISCOUNT_KEY_SUFFIX)
    await launchPlaySubscription({ productInfo, isUpgrade, isOriginPrice })
    isBusy.current = false
    setIsBuying(false)
  }

  return { isBuying, buyPlan }
}
