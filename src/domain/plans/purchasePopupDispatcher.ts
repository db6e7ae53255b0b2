import { useCreditsStore } from '#/account/useCreditsStore'
import { FunctionType, PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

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

/** What a plan would add, where a user asks for just that. */
const BENEFITS = new Map([
  [PaywallReason.Resolution, 'Commercial_HD_Resolution_Desc' as const],
  [PaywallReason.Result_Multiple, 'Commercial_Result_Multiple_Desc' as const],
  [PaywallReason.EnhanceImage, 'Commercial_Pricingpopup_Enhance_Explain' as const],
  [PaywallReason.NoWatermark, 'Commercial_Pricingpopup_Watermark_Explain' as const],
])
const MARKUP = /<[^>]+>/g

function explain(location: string, reason?: PaywallReason): string {
  const benefit = reason && BENEFITS.get(reason)
  if (benefit) return i18n.get(benefit).replace(MARKUP, '')
  if (location === PaymentLocation.vipApp) return i18n.get('AppDetails_Plan_Only_Toast')
  const limit = FREE_LIMITS[location]
  if (limit !== undefined) return i18n.get('Commercial_Limitperapp_Desc', { number: limit })
  if (reason === PaywallReason.TaskPending || BUSY_LOCATIONS.includes(location)) {
    return i18n.get('Common__BusyService_Toast')
  }
  if (useCreditsStore.getState().getUserPower() === 0) return i18n.get('Svip_Toast_OutofCredits')
  const isRun = RUN_LOCATIONS.includes(location)
  return i18n.get(isRun ? 'Svip_Toast_FewCredits' : 'Commercial_Pricing_Unlockmoresurpriseapps_Text')
}

const sayWhy = (location: string, reason?: PaywallReason) => Toast.info(explain(location, reason))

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
