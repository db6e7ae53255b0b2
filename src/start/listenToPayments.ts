import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { NativeAdEvent, reportNativeAdEvent } from '#/analytics/visitor/AdConversions'
import { resumePurchases } from '#/domain/plans/store/storeAnswers'
import { closeStoreOrder, orderOfPayment, wishOfPayment } from '#/domain/plans/store/storeOrders'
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
import { keepText } from '#/foundation/storage/plainStorage'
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
/** What the store itself tells the server may take a while. */
const STORE_WORD_DELAYS_MS = [CONFIRMATION_LIMIT_MS, 10_000, 30_000]

type Content = PaymentMessage['subscribeContent']
/** The message of the server says all of it, the answer to a receipt only what was paid for. */
interface Payment {
  type?: PaymentMessage['type']
  subscribeContent: Pick<Content, 'currentPaymentId'> & Partial<Content>
}

/** What both kinds of purchase tell of themselves. */
function describePayment({ currentPaymentId, paidTotalAmount, paidCurrency }: Payment['subscribeContent']) {
  return {
    is_success: true,
    paid_type: PAID_TYPE,
    payment_id: currentPaymentId,
    paidAmount: paidTotalAmount === undefined ? undefined : paidTotalAmount / 100,
    paidCurrency,
  }
}

function reportSubscription({ type, subscribeContent }: Payment): void {
  const { reason, traceInfo } = wishOfPayment(subscribeContent.currentPaymentId)
  const transactionId = orderOfPayment(subscribeContent.currentPaymentId)?.id ?? UNKNOWN_TRANSACTION
  const storePlans = window.subscriptionInfoList
  const offers = storePlans?.filter(({ basePlanId }) => basePlanId === subscribeContent.currentChannelPriceId)
  commercialEventCache.dataWareHandle('pay_result', {
    ...describePayment(subscribeContent),
    transactionId,
    has_discount_data: (offers?.length ?? 0) > 1,
    get_googleplay_info: storePlans !== undefined,
    trace_info: traceInfo,
    app_origin: '',
    app_id: reason.app_id,
    tag_id: reason.tag_id,
  })
  keepText(localStorage, STORAGE_KEYS.IS_SUBSCRIBE_REFRESH, new Date().toDateString())
  Toast.success(i18n.get('Commercial_Googleplaybilling_Success'), TOAST_MS)
  if (type !== 'subscription_create_perform') return
  const { paidCurrency = '', paidTotalAmount = 0 } = subscribeContent
  reportNativeAdEvent(NativeAdEvent.Subscribe, {
    paidCurrency,
    paidTotalAmount: paidTotalAmount / 100,
    transactionId,
  })
}

function reportCreditPack({ subscribeContent }: Payment): void {
  commercialEventCache.deleteCacheKey('transactionId')
  commercialEventCache.dataWareHandle('purchase_credits_result', {
    ...wishOfPayment(subscribeContent.currentPaymentId).reason,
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

  /** The server may say the same twice, and answers the receipt as well. */
  function isFirstTime(paymentId: string): boolean {
    closeStoreOrder(paymentId)
    return !thankedFor.has(paymentId) && !!thankedFor.add(paymentId)
  }

  /** The server has not told of a payment: asks what the user owns, and thanks for it if that is what was bought. */
  async function confirm(sold: 'plan' | 'pack', paymentId: string, isToldByStore = false): Promise<void> {
    const isPack = sold === 'pack'
    // Members have a plan already: only the payment tells that the larger one has come.
    await (isPack ? afterCreditPack() : afterSubscribe(isToldByStore ? paymentId : undefined))
    const { currentPaymentId } = useCreditsStore.getState().currentBilling
    if (currentUser.id !== userId || !paymentId || !(isPack || currentPaymentId === paymentId)) return
    if (!isFirstTime(paymentId)) return
    const payment = { subscribeContent: { currentPaymentId: paymentId } }
    if (isPack) reportCreditPack(payment)
    else reportSubscription(payment)
  }

  const stopBookings = socketClient
    .join(userId, ROOM, 'account_change')
    .listen(({ data }) => useCreditsStore.getState().setCredit(data.detailList))
  const stopSubscriptions = socketClient.join(userId, ROOM, 'subscribe_change').listen(({ data }) => {
    const isPurchase =
      data.type === 'subscription_create_perform' || data.type === 'subscription_upgrade_perform'
    if (platform.isInApp && isPurchase && isFirstTime(data.subscribeContent.currentPaymentId))
      reportSubscription(data)
    void afterSubscribe()
  })
  const stopCreditPacks = socketClient.join(userId, ROOM, 'not_subscribe_payment').listen(({ data }) => {
    const isOurs =
      data.type === 'not_subscription_perform' && data.subscribeContent.channelCode === brandConfig.appOrigin
    if (!platform.isInApp || !platform.bridgeCapabilities.isCreditPackAvailable || !isOurs) return
    if (!isFirstTime(data.subscribeContent.currentPaymentId)) return
    reportCreditPack(data)
    void afterCreditPack()
  })
  const stopReceipts = contentEvents.on(
    'paymentVerified',
    async ({ sold, paymentId = '', isToldByStore }) => {
      for (const delay of isToldByStore ? STORE_WORD_DELAYS_MS : [CONFIRMATION_LIMIT_MS]) {
        await wait(delay)
        if (currentUser.id !== userId || thankedFor.has(paymentId)) return
        await confirm(sold, paymentId, isToldByStore)
      }
    },
  )
  if (platform.isInApp) resumePurchases()
  return () => {
    stopBookings()
    stopSubscriptions()
    stopCreditPacks()
    stopReceipts()
  }
}
