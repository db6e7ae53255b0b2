/*
 * Asks the server to cancel a subscription, reports the outcome to the user and to tracking, and
 * then brings the credits store up to date. A failure ends the path after the error toast, so the
 * store changes only once the server has agreed.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { billingApi } from '#/foundation/api/billingApi'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import { askForReminder } from './askForReminder'
import { type PlanPage, periodOf } from './runningPlan'

/** As events name them. */
const PAGES: Record<PlanPage, string> = { plans: 'pricing_toC', developerApi: 'pricing_api' }

/**
 * The product is what stands before the first dash: 'standard-subscribe-week-india' gives
 * 'standard'.
 */
const describe = (billing: BillingInfo, page: PlanPage) => ({
  product_type: billing.currentChannelPriceId.split('-')[0],
  period: periodOf(billing),
  source_type: PAGES[page],
})

export const trackEndingAsked = (billing: BillingInfo, page: PlanPage) =>
  tracker.action.onerway_cancel_subscribe_entrance_click(describe(billing, page))

/**
 * A refusal and a failed request both come back as false, so the caller has one failure path and
 * needs no catch for this step.
 */
async function askServer(): Promise<boolean> {
  try {
    const { code } = await billingApi.cancelSubscription()
    return code === 0
  } catch (error) {
    logger.error(LogCategory.PAYMENT, 'A plan could not be ended', error)
    return false
  }
}

/** Ends a plan that was bought on the web; it runs on for the time that is paid for. */
export async function endPlan(billing: BillingInfo, page: PlanPage = 'plans'): Promise<void> {
  const isEnded = await askServer()
  tracker.action.onerway_cancel_popup_button_click(describe(billing, page))
  if (!isEnded) {
    Toast.error(i18n.get('Business_Cancel_Plan_Fail'))
    return
  }
  Toast.success(i18n.get('Business_Cancel_Plan_Success'))
  if (page === 'developerApi') askForReminder({ wasRenewing: true })
  const { currentBilling, fetchProperty } = useCreditsStore.getState()
  // The store is read after the request, as the plan may have changed meanwhile. Another payment
  // must not be marked as cancelled.
  if (currentBilling.currentPaymentId !== billing.currentPaymentId) return
  // Seen at once, whatever becomes of the next answer.
  useCreditsStore.setState({ currentBilling: { ...currentBilling, cancel: true } })
  await fetchProperty()
}
