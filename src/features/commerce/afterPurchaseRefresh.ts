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
  // The app sells on tablets, too.
  if (!platform.isPhone && !platform.isInApp) return
  useMarketingLockStore.getState().clearAllLocks()
  let hasArrived = false
  await useCreditsStore.getState().fetchProperty(() => {
    hasArrived = isBought()
  })
  // What was bought stands in the credit history.
  void useRewardStore.getState().refreshHistory()
  if (!hasArrived) return
  // A paywall that is left without a purchase would make one more offer.
  contentEvents.emit('paymentStarted')
  for (const id of paywalls) await popStack(id).catch(() => {})
  contentEvents.emit('paymentEnded')
  setTimeout(() => contentEvents.emit('purchased'), ANNOUNCE_DELAY_MS)
}

/** The server has confirmed a subscription. */
export const afterSubscribe = (): Promise<void> =>
  refresh(PLAN_PAYWALLS, () => useCreditsStore.getState().isVIP)

/** The server has confirmed a pack of credits. Plans that were offered instead have been declined. */
export const afterCreditPack = (): Promise<void> => refresh([...PACK_PAYWALLS, ...PLAN_PAYWALLS], () => true)
