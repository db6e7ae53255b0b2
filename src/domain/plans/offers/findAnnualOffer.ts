/*
 * Looks for the yearly Plus plan at a discount and gives nothing unless every step succeeds. The
 * reward must be open, the product list must hold the plan under the key from the commercial
 * store, and that plan must have a discount option.
 */
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { getPlayDiscountOptions } from '#/domain/plans/store/priceOptions'
import { fetchUpgradeToAnnualSetting } from './fetchUpgradeToAnnualSetting'

export interface PlanOffer {
  productInfo: PlanProduct
  /** The price at which it is offered. */
  option: PlayPriceOption
}

/**
 * Once the setting is in the store, no request is made. If the server doesn't say, the reward
 * counts as closed.
 */
async function isAnnualRewardOpen(): Promise<boolean> {
  const { inited, isOpen } = commercialStore.getState().upgradeToAnnualGuide
  return inited ? isOpen : ((await fetchUpgradeToAnnualSetting())?.open ?? false)
}

/** The year of Plus, while it comes with credits on top and the app's store sells it. */
export async function findAnnualOffer(): Promise<PlanOffer | undefined> {
  if (!(await isAnnualRewardOpen())) return undefined
  const { plusYearSubscribeKey } = commercialStore.getState().subscribeForSVIP
  const productInfo = useCreditsStore
    .getState()
    .subscribeList_svip.find(
      ({ billInterval, level, channelKey }) =>
        billInterval === 'Yr' && level === 'Plus' && channelKey === plusYearSubscribeKey,
    )
  // The first discount option is the one offered; without any, the plan isn't offered at its
  // normal price instead.
  const [option] = getPlayDiscountOptions(productInfo)
  return productInfo && option && { productInfo, option }
}
