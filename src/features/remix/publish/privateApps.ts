import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { afterNextPurchase } from '#/ui-kit/feedback/afterNextPurchase'

const ALLOWED = [UserType.STANDARD, UserType.PLUS, UserType.PREMIUM, UserType.WHITELIST]

/** Apps that nobody else sees belong to some of the plans. */
export const mayKeepPrivate = ({ getUserType } = useCreditsStore.getState()): boolean =>
  ALLOWED.includes(getUserType())

/** Shows the plans. What was asked for goes on once they have brought the right to it; other purchases don't. */
export function offerPrivateApps(goOn?: () => void): void {
  afterNextPurchase(() => {
    if (mayKeepPrivate()) goOn?.()
    else offerPrivateApps(goOn)
  })
  openSubscriptionHalfPopup(PaywallReason.PrivateMode, PaymentLocation.RemixPrivateMode)
}
