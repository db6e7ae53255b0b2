import { useCreditsStore } from '#/account/useCreditsStore'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { contentEvents } from '#/foundation/events/contentEvents'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { useMarketingLockStore } from '#/navigation/useMarketingLockStore'

/** What waited for the purchase goes on once the paywalls are gone. */
const ANNOUNCE_DELAY_MS = 200

const PLAN_PAYWALLS = [
  PopupId.PaidRetentionPopup,
  PopupId.LeaveRetentionPopup,
  PopupId.AppPurchasePageOnboarding,
  PopupId.RenewSubscribePopup,
  PopupId.SubscriptionHalfScreenPopupSVIP,
  PopupId.AppPurchasePageSVIP,
  PopupId.OldUserPayGuide,
  PopupId.UpgradeToAnnualPopup,
]
const PACK_PAYWALLS = [PopupId.AppCreditPackPopup, PopupId.AppLittleCreditPackPopup]

/** Loads what the user now owns. If that is what was bought, the paywalls close, and whoever waited for it goes on. */
async function refresh(paywalls: PopupId[], isBought: () => boolean): Promise<void> {
  useMarketingLockStore.getState().clearAllLocks()
  let hasArrived = false
  await useCreditsStore.getState().fetchProperty(() => {
    hasArrived = isBought()
  })
  // What was bought stands in the credit history.
  void useRewardStore.getState().refreshHistory()
  // At a desk nothing is sold: the plan was bought on a phone. The app sells on tablets, too.
  if (!hasArrived || !(platform.isPhone || platform.isInApp)) return
  // A paywall that is left without a purchase would make one more offer.
  contentEvents.emit('paymentStarted')
  for (const id of paywalls) await popStack(id).catch(() => {})
  contentEvents.emit('paymentEnded')
  setTimeout(() => contentEvents.emit('purchased'), ANNOUNCE_DELAY_MS)
}

/** The server has confirmed a subscription. With `paymentId` it is still to say whether it knows of this payment. */
export const afterSubscribe = (paymentId?: string): Promise<void> =>
  refresh(PLAN_PAYWALLS, () => {
    const { isVIP, currentBilling } = useCreditsStore.getState()
    return isVIP && (!paymentId || currentBilling.currentPaymentId === paymentId)
  })

/** The server has confirmed a pack of credits. Plans that were offered instead have been declined. */
export const afterCreditPack = (): Promise<void> => refresh([...PACK_PAYWALLS, ...PLAN_PAYWALLS], () => true)
