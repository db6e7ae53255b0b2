/*
 * Puts a one-time purchase of credits behind a button. A press is reported first and then handed
 * to the store, and the button is busy until the store's call has settled.
 */
import { useState } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { launchPlayOneTimePurchase } from '#/domain/plans/store/buyFromStore'
import { BuyButton } from '../paywall/BuyButton'

interface BuyPackButtonProps {
  productInfo: PlanProduct | undefined
  buttonText: string
  /** Where the offer was opened, as events name it. */
  location: string
}

/**
 * The two cached page values are deleted before the event is handed over. The pack is named by its
 * size, so a count of 500 becomes "500_credits".
 */
function reportPress({ count }: PlanProduct, location: string): void {
  const { tag_id, short_id, user_scene, ability_name, entry_point } = purchaseReason.get()
  const { location1, location2 } = purchaseReason.getLocations()
  commercialEventCache.deleteCacheKey('credits_page_type')
  commercialEventCache.deleteCacheKey('credits_plan_type')
  commercialEventCache.dataWareHandle('purchase_credits_button_click', {
    purchase_credits_type: `${count}_credits`,
    tag_id,
    short_id,
    user_scene,
    ability_name,
    entry_point,
    location,
    location1,
    location2,
    get_googleplay_info: window.oneTimeProductInfoList !== undefined,
    source: 'app_enter',
  })
}

/** Buys a pack. While the store is at work, only its ring is to be seen, and taps do nothing. */
export function BuyPackButton({ productInfo, buttonText, location }: BuyPackButtonProps) {
  const [isBuying, setIsBuying] = useState(false)

  async function buy() {
    // Without a product there is nothing to buy or to report. The check of `isBuying` keeps a
    // second tap from counting as another press.
    if (!productInfo || isBuying) return
    setIsBuying(true)
    reportPress(productInfo, location)
    await launchPlayOneTimePurchase({ productInfo })
    // The result of the purchase isn't looked at here. The button merely becomes usable again,
    // whether or not something was bought.
    setIsBuying(false)
  }

  return (
    <BuyButton isBuying={isBuying} disabled={!productInfo} onClick={buy}>
      {buttonText}
    </BuyButton>
  )
}
