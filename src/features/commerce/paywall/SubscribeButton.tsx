/*
 * Turns the chosen plan and its price into a buy button. The standing of the plan beside the
 * current billing picks the words and decides whether a tap is possible. A tap hands plan, price
 * and event properties to useBuyPlan, whose isBuying comes back to the button until the purchase
 * is over.
 */
import type { ReactNode } from 'react'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { standingOf } from '#/domain/plans/standingOf'
import { i18n } from '#/foundation/i18n/i18n'
import { BuyButton } from './BuyButton'
import { useBuyPlan } from './useBuyPlan'

interface SubscribeButtonProps {
  productInfo: PlanProduct | undefined
  option: PlayPriceOption | undefined
  isUpgrade?: boolean
  /** In place of the words that fit the plan. */
  children?: ReactNode
}

/** Buys the chosen plan. One that the user has, or that would be a step down, can't be bought. */
export function SubscribeButton({ productInfo, option, isUpgrade = false, children }: SubscribeButtonProps) {
  const billing = useCreditsStore(state => state.currentBilling)
  const { isBuying, buyPlan } = useBuyPlan()
  // Stays undefined while no product is known. That isn't 'onSale', so the button is disabled
  // until both product and price are there.
  const standing = productInfo && standingOf(productInfo, billing)
  // 'running' is tested first, so the current plan is named as such even if isUpgrade is set.
  const words =
    standing === 'running'
      ? 'Commercial_Upgrade_Current_Button'
      : isUpgrade || standing === 'later'
        ? 'Commercial_Upgrade_Switch_Button'
        : 'Commercial_Pricing_Button_Subscribe'
  return (
    <BuyButton
      isBuying={isBuying}
      disabled={!option || standing !== 'onSale'}
      onClick={() =>
        buyPlan({
          productInfo,
          option,
          isUpgrade,
          properties: {
            upgrade: isUpgrade ? 'is_upgrade' : 'not_upgrade',
            is_renewal: commercialStore.getState().updateSubscribeInfo !== undefined,
          },
        })
      }
    >
      {children ?? i18n.get(words)}
    </BuyButton>
  )
}
