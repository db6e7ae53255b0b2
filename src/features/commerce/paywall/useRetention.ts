import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { isShowRenewSubscribePopup } from '#/domain/plans/offers/renewalOffer'
import { isPaymentRunning } from '#/domain/plans/paywallTurns'
import { hasPlayWeeklyDiscount } from '#/domain/plans/store/hasPlayWeeklyDiscount'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { useDisableBackRule } from '#/navigation/usePopupBack'

/** A cheaper first week, for somebody who has never had a plan and has just seen the prices. */
const hasCheaperWeek = (): boolean =>
  useUserStore.getState().getIsLogin() &&
  !useCreditsStore.getState().isVIP &&
  hasPlayWeeklyDiscount() &&
  !!commercialStore.getState().weekDiscountInfo?.discountProductInfo

interface RetentionOptions {
  /** The paywall, as the offer's events name it. */
  type?: string
  /** Former members may be offered their renewal once more. */
  hasRenewalOffer?: boolean
  /** The paywall closes now. */
  onLeave?: () => void
}

/** Makes one more offer to who leaves a paywall without a plan. However they answer, the paywall then closes. */
export function useRetention({ type, hasRenewalOffer, onLeave }: RetentionOptions = {}): void {
  useDisableBackRule(allow => {
    function leave() {
      onLeave?.()
      allow()
    }
    if (isPaymentRunning()) leave()
    else if (hasCheaperWeek()) openStack(PopupId.PaidRetentionPopup, { type, onClose: leave })
    else if (hasRenewalOffer && !isShowRenewSubscribePopup())
      openStack(PopupId.LeaveRetentionPopup, { onClose: leave })
    else leave()
  })
}
