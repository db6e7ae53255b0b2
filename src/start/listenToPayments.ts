import { useCreditsStore } from '#/account/useCreditsStore'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { NativeAdEvent, reportNativeAdEvent } from '#/analytics/visitor/AdConversions'
import { resumePurchases } from '#/domain/plans/store/storeAnswers'
import { queryPlayOneTimeProducts, queryPlaySubscriptions } from '#/domain/plans/store/storeProducts'
import { afterCreditPack, afterSubscribe } from '#/features/commerce/afterPurchaseRefresh'
import type { UserId } from '#/foundation/api/records/common'
import type { PaymentMessage } from '#/foundation/api/records/plans'
import { brandConfig } from '#/foundation/config/brandConfig'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { socketClient } from '#/foundation/realtime/socketClient'
import { currentUser } from '#/foundation/state/currentUser'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import type { Undo } from './runSteps'

const ROOM = 'subscribe_base'
const PAID_TYPE = 'google_play'
const UNKNOWN_TRANSACTION = 'google_play_transaction'
const TOAST_MS = 2000
/** The store's sheet may have cost the page its connection, and then nothing tells of the purchase. */
const CONFIRMATION_LIMIT_MS = 4000

/** What both kinds of purchase tell of themselves. */
function describePayment({
  currentPaymentId,
  paidTotalAmount,
  paidCurrency,
}: PaymentMessage['subscribeContent']) {
  return {
    is_success: true,
    paid_type: PAID_TYPE,
    payment_id: currentPaymentId,
    paidAmount: paidTotalAmount / 100,
    paidCurrency,
  }
}

function reportSubscription({ type, subscribeContent }: PaymentMessage): void {
  const { trace_info, purchaseInfo } = trackRecorder
  const transactionId = commercialEventCache.getCacheKey('transactionId') || UNKNOWN_TRANSACTION
  const storePlans = window.subscriptionInfoList
  const offers = storePlans?.filter(({ basePlanId }) => basePlanId === subscribeContent.currentChannelPriceId)
  commercialEventCache.dataWareHandle('pay_result', {
    ...describePayment(subscribeContent),
    transactionId,
    has_discount_data: (offers?.length ?? 0) > 1,
    get_googleplay_info: storePlans !== undefined,
    trace_info,
    app_origin: '',
    app_id: purchaseInfo.app_id,
    tag_id: purchaseInfo.tag_id,
  })
  localStorage.setItem(STORAGE_KEYS.IS_SUBSCRIBE_REFRESH, new Date().toDateString())
  Toast.success(i18n.get('Commercial_Googleplaybilling_Success'), TOAST_MS)
  if (type !== 'subscription_create_perform') return
  reportNativeAdEvent(NativeAdEvent.Subscribe, {
    paidCurrency: subscribeContent.paidCurrency,
    paidTotalAmount: subscribeContent.paidTotalAmount / 100,
    transactionId,
  })
}

function reportCreditPack({ subscribeContent }: PaymentMessage): void {
  commercialEventCache.deleteCacheKey('transactionId')
  commercialEventCache.deleteCacheKey('failure_reason')
  commercialEventCache.dataWareHandle('purchase_credits_result', {
    ...trackRecorder.purchaseInfo,
    ...describePayment(subscribeContent),
    transactionId: UNKNOWN_TRANSACTION,
    has_discount_data: false,
  })
  Toast.success(i18n.get('CreditPack_payment_success_tip'), TOAST_MS)
}

/** In the user's room the server tells of each booking and confirms purchases: thanks for them, and loads what they bring. */
export function listenToPayments(userId: UserId): Undo {
  queryPlaySubscriptions()
  queryPlayOneTimeProducts()
  const thankedFor = new Set<string>()
  let lastConfirmation = 0

  /** The server may say the same twice. */
  function isFirstTime({ type, subscribeContent }: PaymentMessage): boolean {
    lastConfirmation = Date.now()
    const purchase = `${type} ${subscribeContent.currentPaymentId}`
    if (thankedFor.has(purchase)) return false
    thankedFor.add(purchase)
    return true
  }

  const stopBookings = socketClient
    .join(userId, ROOM, 'account_change')
    .listen(({ data }) => useCreditsStore.getState().setCredit(data.detailList))
  const stopSubscriptions = socketClient.join(userId, ROOM, 'subscribe_change').listen(({ data }) => {
    const isPurchase =
      data.type === 'subscription_create_perform' || data.type === 'subscription_upgrade_perform'
    if (platform.isInApp && isPurchase && isFirstTime(data)) reportSubscription(data)
    void afterSubscribe()
  })
  const stopCreditPacks = socketClient.join(userId, ROOM, 'not_subscribe_payment').listen(({ data }) => {
    const isOurs =
      data.type === 'not_subscription_perform' && data.subscribeContent.channelCode === brandConfig.appOrigin
    if (!platform.isInApp || !platform.bridgeCapabilities.isCreditPackAvailable || !isOurs) return
    if (!isFirstTime(data)) return
    reportCreditPack(data)
    void afterCreditPack()
  })
  const stopReceipts = contentEvents.on('paymentVerified', async ({ sold }) => {
    const verifiedAt = Date.now()
    await wait(CONFIRMATION_LIMIT_MS)
    if (lastConfirmation >= verifiedAt - CONFIRMATION_LIMIT_MS || currentUser.id !== userId) return
    void (sold === 'pack' ? afterCreditPack() : afterSubscribe())
  })
  if (platform.isInApp) resumePurchases()
  return () => {
    stopBookings()
    stopSubscriptions()
    stopCreditPacks()
    stopReceipts()
  }
}
