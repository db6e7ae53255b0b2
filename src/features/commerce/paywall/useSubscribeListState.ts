import { useLayoutEffect, useState } from 'react'
import { useStore } from 'zustand'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { type CommercialState, commercialStore } from '#/analytics/experiments/commercialStore'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import { intervalOrder, LEVEL_ORDER, PRICING_PLAN_TYPE, planWorth } from '#/domain/plans/planConstants'
import { isPlanUpgrade, standingOf } from '#/domain/plans/standingOf'
import { takePaymentLocation, usePricingReport } from '#/domain/plans/usePricingReport'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { useSubscribeLists, useSubscribeRows } from './useSubscribeLists'

type RenewalOffer = CommercialState['updateSubscribeInfo']
type Billing = Pick<BillingInfo, 'exist' | 'level' | 'billInterval'>

interface Sale {
  options: PlayPriceOption[]
  rows: PlanProduct[]
  billing: Billing
  renewal: RenewalOffer
  areCreditPacksSold: boolean
}

/** The plan that is chosen when the paywall opens. */
export function chooseFirstPlan({
  options,
  rows,
  billing,
  renewal,
  areCreditPacksSold,
}: Sale): PlayPriceOption | undefined {
  const findPrice = (isWanted: (row: PlanProduct) => boolean) =>
    options.find(option => rows.some(row => row.channelKey === option.channelKey && isWanted(row)))
  const findOffer = () => {
    if (!renewal) return undefined
    if (renewal.isSVIP) return options.find(({ channelKey }) => channelKey === renewal.yearSubscribeKey)
    return options.find(
      ({ hasDiscount, billInterval }) =>
        hasDiscount && intervalOrder(billInterval) > intervalOrder(billing.billInterval),
    )
  }
  const findStepUp = () => {
    if (!billing.billInterval || !LEVEL_ORDER[billing.level]) return undefined
    const yearly = areCreditPacksSold
      ? findPrice(({ level, billInterval }) => level === 'Standard' && billInterval === 'Yr')
      : undefined
    return yearly ?? findPrice(row => row.level === 'Plus' && planWorth(row) > planWorth(billing))
  }
  const isOnSale = (row: PlanProduct) => standingOf(row, billing) === 'onSale'
  return findOffer() ?? findStepUp() ?? findPrice(isOnSale) ?? options[0]
}

/** What the first week costs, and what the next ones do. A free trial is no price to compare. */
function findWeekDiscount(
  options: PlayPriceOption[],
  rows: PlanProduct[],
): CommercialState['weekDiscountInfo'] {
  const [first, second] = options
    .filter(({ billInterval, priceSize }) => billInterval === 'Wk' && priceSize > 0)
    .sort((a, b) => a.priceSize - b.priceSize)
  if (!second) return undefined
  return {
    discountProductInfo: rows.find(({ channelKey }) => channelKey === first.channelKey) ?? null,
    customizeSubscribeInfo: first,
    originPrice: second.priceSize,
    discountPrice: first.priceSize,
    currency: first.currency,
  }
}

function describeView(infoType: string, origin: string) {
  const { currentBilling, level } = useCreditsStore.getState()
  return {
    location: takePaymentLocation(infoType),
    show_free_trial: 'no_free',
    pricing_plan_type: PRICING_PLAN_TYPE,
    is_upgrade: currentBilling.exist,
    get_googleplay_info: window.subscriptionInfoList !== undefined,
    is_renewal: commercialStore.getState().updateSubscribeInfo !== undefined,
    product_type: level ?? '',
    app_source: origin,
  }
}

interface PaywallView {
  /** Where the paywall was opened, as events name it. */
  infoType: string
  /** The plans of Plus are shown instead of those of Standard. */
  isShowPlusSubscribe: boolean
  /** Where the user comes from, for events. */
  origin?: string
}

/** The plans that a paywall sells, and the one that is chosen there. */
export function useSubscribeListState({ infoType, isShowPlusSubscribe, origin = '' }: PaywallView) {
  const { standardSubscribeList, plusSubscribeList } = useSubscribeLists()
  const rows = useSubscribeRows()
  const billing = useCreditsStore(state => state.currentBilling)
  const isVip = useCreditsStore(state => state.isVIP)
  const renewal = useStore(commercialStore, state => state.updateSubscribeInfo)
  const [selectedKey, setSelectedKey] = useState<string>()

  const options = [...standardSubscribeList, ...plusSubscribeList]
  const currentSubscribeList = isShowPlusSubscribe ? plusSubscribeList : standardSubscribeList
  const areCreditPacksSold = platform.bridgeCapabilities.isCreditPackAvailable
  // Until somebody chooses, the choice follows what is on sale: that may be known before the user is.
  const selected =
    options.find(({ key }) => key === selectedKey) ??
    chooseFirstPlan({ options, rows, billing, renewal, areCreditPacksSold })
  // Only what is in view is bought: of the other tier's plans the one of the same length.
  const currentSubscribe =
    currentSubscribeList.find(({ key }) => key === selected?.key) ??
    currentSubscribeList.find(({ billInterval }) => billInterval === selected?.billInterval)
  const selectedProductInfo = rows.find(({ channelKey }) => channelKey === currentSubscribe?.channelKey)
  const isUpgrade = isPlanUpgrade(billing, selectedProductInfo)
  const isWeekSubscribe =
    (billing.billInterval === 'Wk' && billing.level === 'Standard') || billing.level === 'Plus'
  const weekDiscountInfo = findWeekDiscount(currentSubscribeList, rows)

  // Offers that follow the paywall read it there. The lists are made anew with each drawing, so the text tells.
  const discountText = JSON.stringify(weekDiscountInfo)
  useLayoutEffect(() => {
    commercialStore.setState({ weekDiscountInfo })
  }, [discountText])

  usePricingReport(() => describeView(infoType, origin))

  return {
    currentSubscribeList,
    currentSubscribe,
    selectedProductInfo,
    weekDiscountInfo,
    isWeekSubscribe,
    isVip,
    isUpgrade,
    bottomTipsText: describeRenewal(currentSubscribe),
    /** `card` is brought into view. */
    selectSubscribe(option: PlayPriceOption, card?: Element): void {
      setSelectedKey(option.key)
      card?.scrollIntoView({ behavior: smoothScroll(), block: 'nearest', inline: 'center' })
    },
    /** Whether the user has this plan already, or can buy it now. */
    getStanding({ channelKey }: PlayPriceOption) {
      const row = rows.find(row => row.channelKey === channelKey)
      return row && standingOf(row, billing)
    },
    /** The label on a plan's card, empty where it has none. */
    getDiscountText({ hasDiscount, discountPercentage, billInterval }: PlayPriceOption): string {
      if (renewal && discountPercentage) {
        return i18n.get('CreditsPlan_Discount_Tag', { number: Math.floor(discountPercentage) })
      }
      if (!hasDiscount) return ''
      if (!billing.billInterval) return i18n.get('Commercial_Discount_New_User')
      const isLong = billInterval === 'Yr' || billInterval === 'Qr'
      return isWeekSubscribe && isLong ? i18n.get('Commercial_Upgrade_Special') : ''
    },
  }
}
