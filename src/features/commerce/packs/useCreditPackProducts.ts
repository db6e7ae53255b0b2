/*
 * Joins the plans of the credits store with the one-time products of the Play store into the packs
 * on offer, and keeps which small pack is chosen. The lists are derived anew at each render, so
 * prices that arrive late fill them without a further step. The view is reported to analytics when
 * the offer mounts.
 */
import { useEffect, useState } from 'react'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { useCreditsStore } from '#/account/useCreditsStore'
import { trackCreditsPopup } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { getPlayOneTimeOptions } from '#/domain/plans/store/priceOptions'
import { usePlayOneTimeProducts } from '#/domain/plans/store/storeProducts'

const LARGE_PACK = 'cp_in_1001'
/** In the order in which they are shown. The first one is chosen at once. */
const SMALL_PACKS = ['cp_in_30', 'cp_in_100']
/** Credits of the packs in view, by which events tell the two offers apart. */
const LARGE_PAGE = 1001
const SMALL_PAGE = 30

/** The packs of credits that the app's store sells, for an offer opened at `location`. */
export function useCreditPackProducts({ location }: { location: `${PaymentLocation}` }) {
  const plans = useCreditsStore(state => state.subscribeList_svip)
  const sold = usePlayOneTimeProducts()
  // Only the key is kept. The option is looked up at each render, so a choice can stand before any
  // price has come.
  const [selectedKey, setSelectedKey] = useState(SMALL_PACKS[0])

  // With no dependencies it reports the state at opening, such as whether the store's product list
  // was there yet; prices that come later send no second event.
  useEffect(() => {
    const { location1, location2 } = purchaseReason.getLocations()
    const page = location === PaymentLocation.Credits_Pack_Retain ? SMALL_PAGE : LARGE_PAGE
    trackCreditsPopup({
      location,
      ...purchaseReason.get(),
      post_id: '',
      credits_page_type: page,
      credits_plan_type: page,
      get_googleplay_info: window.oneTimeProductInfoList !== undefined,
      scenario: 'home_page',
      source_type: 'pricing_toC',
      paid_method: 'google_pay',
      location1,
      location2,
    })
  }, [])

  const packs = plans.filter(({ level }) => level === 'Op')
  const onetimeProductList = packs.flatMap(pack => getPlayOneTimeOptions(pack, false, sold))
  const findPack = (key: string | undefined) => packs.find(({ product }) => product === key)
  // `SMALL_PACKS` sets the order, whatever the store's own is. The empty array makes `flatMap`
  // drop a pack without a price: with only `cp_in_100` on sale the list has one entry and no gap.
  const littleCreditPackList = SMALL_PACKS.flatMap(
    pack => onetimeProductList.find(({ key }) => key === pack) ?? [],
  )
  // Falls back to the first pack on sale: if `cp_in_30` is chosen but only `cp_in_100` is sold,
  // the latter counts as chosen. Undefined while the list is empty.
  const selectedPack = littleCreditPackList.find(({ key }) => key === selectedKey) ?? littleCreditPackList[0]
  return {
    onetimeProductList,
    highFrequencyProductInfo: findPack(LARGE_PACK),
    littleCreditPackList,
    selectedPack,
    selectedProductInfo: findPack(selectedPack?.key),
    findPack,
    selectCreditPack: ({ key }: PlayPriceOption) => setSelectedKey(key),
  }
}
