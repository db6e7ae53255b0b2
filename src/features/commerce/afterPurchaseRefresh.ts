import { useCreditsStore } from '#/account/useCreditsStore'
import { contentEvents } from '#/foundation/events/contentEvents'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { useMarketingLockStore } from '#/navigation/useMarketingLockStore'

/** What waited for the purchase goes on once the paywalls are gone. */
const ANNOUNCE_DELAY_MS = 200

const SUBSCRIPTION_PAYWALLS = [
  PopupId.PaidRetentionPopup,
  PopupId.AppPurchasePageOnboarding,
  PopupId.RenewSubscribePopup,
  PopupId.SubscriptionHalfScreenPopupSVIP,
  PopupId.AppPurchasePageSVIP,
  PopupId.OldUserPayGuide,
  PopupId.UpgradeToAnnualPopup,
]
const CREDIT_PACK_PAYWALLS = [PopupId.AppCreditPackPopup, PopupId.AppLittleCreditPackPopup]

async function refreshRights(paywalls: PopupId[]): Promise<boolean> {
  if (!platform.isPhone) return false
  useMarketingLockStore.getState().clearAllLocks()
  let isMember = false
  await useCreditsStore.getState().fetchProperty(() => {
    isMember = useCreditsStore.getState().isVIP
  })
  if (!isMember) return false
  for (const id of paywalls) await popStack(id)
  return true
}

/** The server has confirmed a subscription: loads the new rights and closes the paywalls. */
export async function afterSubscribe(): Promise<void> {
  if (await refreshRights(SUBSCRIPTION_PAYWALLS)) {
    setTimeout(() => contentEvents.emit('purchased'), ANNOUNCE_DELAY_MS)
  }
}

export async function afterCreditPack(): Promise<void> {
  await refreshRights(CREDIT_PACK_PAYWALLS)
}
