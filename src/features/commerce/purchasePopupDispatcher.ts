import { useCreditsStore } from '#/account/useCreditsStore'
import { FunctionType, PaymentLocation, PaywallReason } from '#/analytics/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { purchaseInjectable } from '#/ui-kit/purchaseInjectable'

/** Free runs and downloads of one app after which these places ask for a plan. */
const FREE_LIMITS: Partial<Record<string, number>> = {
  [PaymentLocation.reach3limit]: 3,
  [PaymentLocation.reach2limit]: 2,
  [PaymentLocation.downloadLocked]: 1,
}
const BUSY_LOCATIONS: string[] = [
  PaymentLocation.TaskSuspensionLimit,
  PaymentLocation.Task_Suspension_Limit_VIP,
]
const RUN_LOCATIONS: string[] = [
  PaymentLocation.generate,
  PaymentLocation.generateRemix,
  PaymentLocation.Generate_0,
]

function sayWhy(location: string, reason?: PaywallReason): void {
  const limit = FREE_LIMITS[location]
  if (limit !== undefined) Toast.info(i18n.get('Commercial_Limitperapp_Desc', { number: limit }))
  else if (reason === PaywallReason.TaskPending || BUSY_LOCATIONS.includes(location)) {
    Toast.info(i18n.get('Common__BusyService_Toast'))
  } else if (RUN_LOCATIONS.includes(location) || useCreditsStore.getState().getUserPower() === 0) {
    Toast.info(i18n.get('Svip_Toast_OutofCredits'))
  } else Toast.info(i18n.get('Commercial_Pricing_Unlockmoresurpriseapps_Text'))
}

/** Opens the paywall for a place in the client. The paywalls are still to come: until then it says why it stops. */
export function openPurchasePopup(
  location: PaymentLocation | `${PaymentLocation}`,
  _functionType: FunctionType = FunctionType.Generate,
): void {
  sayWhy(location)
}

/** The smaller paywall that explains one locked benefit. */
export function openSubscriptionHalfPopup(
  reason: PaywallReason,
  location: PaymentLocation | `${PaymentLocation}`,
  _functionType: FunctionType = FunctionType.Generate,
  onClose?: () => void,
): void {
  sayWhy(location, reason)
  onClose?.()
}

export function openCreditPackPopup(location: PaymentLocation | `${PaymentLocation}`): void {
  sayWhy(location)
}

purchaseInjectable.inject({ openPurchasePopup: location => sayWhy(location) })
