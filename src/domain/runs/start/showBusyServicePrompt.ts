import { useCreditsStore } from '#/account/useCreditsStore'
import { FunctionType, PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

/** As many tasks run as the user's plan allows. Who could have more with another plan is told of it. */
export function showBusyServicePrompt(functionType = FunctionType.Generate): void {
  const { canIncreaseConcurrent, getConcurrentLimitation } = useCreditsStore.getState()
  if (canIncreaseConcurrent()) {
    openSubscriptionHalfPopup(PaywallReason.TaskPending, PaymentLocation.TaskSuspensionLimit, functionType)
    return
  }
  Toast.warning(i18n.get('Common_BusyService_SVIP_Toast', { number: getConcurrentLimitation() }))
}
