/*
 * Builds the Standard and Plus price lists of the paywall for the current user. The hooks gather
 * the plan rows, the store's prices, the billing state and the configured plan keys, and turn the
 * matching rows into price options. Each list then passes through the pruning, which works out the
 * intervals whose cheapest price is withheld and drops those options. The pruning takes the buyer
 * as an argument, so it can be tested without the hooks.
 */
import { useStore } from 'zustand'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import {
  cheapestPlanKey,
  getPlayDiscountOptions,
  getPlaySubscriptionOptions,
} from '#/domain/plans/store/priceOptions'
import { usePlaySubscriptions } from '#/domain/plans/store/storeProducts'
import type { BillInterval, BillingInfo } from '#/foundation/api/records/plans'
import { env } from '#/foundation/config/env'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

interface Buyer {
  billing: Pick<BillingInfo, 'billInterval' | 'level'>
  isVip: boolean
  /** Who has ever subscribed doesn't get the introductory price of a week again. */
  hadIntro: boolean
}

const isFromChina = () =>
  localStorage.getItem(STORAGE_KEYS.USER_LANGUAGE) === 'zh' ||
  localStorage.getItem(STORAGE_KEYS.USER_COUNTRY) === 'CN'

/** Of which intervals the cheapest price isn't for this user. */
function findWithheld(options: PlayPriceOption[], { billing, isVip, hadIntro }: Buyer): BillInterval[] {
  const { billInterval, level } = billing
  // A billing interval counts as running only together with isVip; without it, the interval left
  // in the billing record withholds nothing here.
  const running = billInterval && isVip ? [billInterval] : []
  // This must come before the other cases, since it adds the week to whatever is running. A yearly
  // member who had the introduction gets Wk and Yr; a weekly one gets Wk twice, which does no harm
  // to the lookup.
  if (hadIntro) return ['Wk', ...running]
  if (running.length) return running
  if (billInterval !== 'Wk' || level !== 'Standard') return ['Yr']
  // Only a buyer without VIP whose billing still says Standard by the week gets this far. Nothing
  // is withheld from them unless all three conditions hold.
  return cheapestPlanKey(options, 'Wk') && env.isProd && isFromChina() ? ['Wk', 'Mo'] : []
}

/** Leaves out the prices that the user doesn't get. The only price of an interval stays. */
export function pruneSubscribeOptions(options: PlayPriceOption[], buyer: Buyer): PlayPriceOption[] {
  // The keys are looked up in the full list before anything is removed. With weeks at 0.99 and
  // 4.99, withholding Wk yields the key of 0.99, and 4.99 remains.
  const withheld = findWithheld(options, buyer).map(interval => cheapestPlanKey(options, interval))
  return options.filter(({ key }) => !withheld.includes(key))
}

const isSold = ({ level }: PlanProduct) => level === 'Standard' || level === 'Plus'

/** The plans that the app's store sells. */
export function useSubscribeRows(): PlanProduct[] {
  const plans = useCreditsStore(state => state.subscribeList_svip)
  return plans.filter(isSold)
}

/** The plans on sale for this user, with the store's prices. Empty until it has sent them. */
export function useSubscribeLists() {
  const rows = useSubscribeRows()
  const sold = usePlaySubscriptions()
  const billing = useCreditsStore(state => state.currentBilling)
  const isVip = useCreditsStore(state => state.isVIP)
  const hasSubscribed = useCreditsStore(state => state.getHasSubscribed())
  const keys = useStore(commercialStore, state => state.subscribeForSVIP)
  const renewal = useStore(commercialStore, state => state.updateSubscribeInfo)

  const findRow = (wanted: string) => rows.find(({ channelKey }) => channelKey === wanted)
  // Every row with the week key adds its prices, while only the first row with the year key does.
  // Weeks come before years in the result.
  const listPrices = (weekKey: string, yearKey: string) => [
    ...rows
      .filter(({ channelKey }) => channelKey === weekKey)
      .flatMap(row => getPlayDiscountOptions(row, sold)),
    ...getPlayDiscountOptions(findRow(yearKey), sold),
  ]
  // A renewal with isSVIP brings its own week and year keys for the Standard list. The usual
  // yearly row is still passed along as the second argument of the yearly lookup.
  const standard = renewal?.isSVIP
    ? [
        ...getPlaySubscriptionOptions(findRow(renewal.weekSubscribeKey), undefined, sold),
        ...getPlaySubscriptionOptions(
          findRow(renewal.yearSubscribeKey),
          findRow(keys.standardYearSubscribeKey),
          sold,
        ),
      ]
    : listPrices(keys.standardWeekSubscribeKey, keys.standardYearSubscribeKey)
  const plus = listPrices(keys.plusWeekSubscribeKey, keys.plusYearSubscribeKey)
  // The introduction rule touches the Standard list alone: hadIntro stays false for Plus, and a
  // pending renewal switches it off for Standard too.
  const buyer = { billing, isVip, hadIntro: false }
  return {
    standardSubscribeList: pruneSubscribeOptions(standard, { ...buyer, hadIntro: hasSubscribed && !renewal }),
    plusSubscribeList: pruneSubscribeOptions(plus, buyer),
  }
}
