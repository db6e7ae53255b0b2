import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import type { UserId } from '#/foundation/api/records/common'
import { brandConfig } from '#/foundation/config/brandConfig'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { offerHostUpdate } from '#/foundation/platform/offerHostUpdate'
import { platform } from '#/foundation/platform/platform'
import { currentUser, watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'
import { openOrder } from './openOrder'
import { awaitStoreAnswer, type PurchaseOutcome } from './storeAnswers'
import { isPaymentPending, keepStoreOrder, type StoreOrder } from './storeOrders'

/** A store that hasn't answered by then may never do so, and must not keep anybody from buying. */
const ANSWER_LIMIT_MS = 30_000
/** The server confirms a payment a moment after it has seen the receipt. */
const BOOKING_LIMIT_MS = 10_000

interface Purchase extends Pick<StoreOrder, 'sold' | 'isToldByStore'> {
  plan: PlanProduct | undefined
  isUpgrade?: boolean
  callHost: (orderId: string, channelUserId: string, plan: PlanProduct) => void
}

let ongoing: { userId: UserId; outcome: Promise<PurchaseOutcome> } | undefined

/** One tap is one order: while the store is at work, further taps join the first. */
function buy(purchase: Purchase): Promise<PurchaseOutcome> {
  if (ongoing?.userId === currentUser.id) return ongoing.outcome
  contentEvents.emit('paymentStarted')
  const outcome = orderAndPay(purchase).finally(() => {
    if (ongoing === own) ongoing = undefined
    contentEvents.emit('paymentEnded')
  })
  const own = { userId: currentUser.id, outcome }
  ongoing = own
  return outcome
}

/** A payment that is still on its way, here or in another tab, brings its plan or credits as well. */
const askToPayTwice = () =>
  new Promise<boolean>(answer =>
    showConfirm({
      title: i18n.get('Commercial_Second_Payment_Title'),
      subTitle: i18n.get('Commercial_Second_Payment_Text'),
      okText: i18n.get('Commercial_Second_Payment_Button'),
      okType: 'primary',
      onOk: () => answer(true),
      onCancel: () => answer(false),
    }),
  )

async function orderAndPay({
  plan,
  sold,
  isToldByStore,
  isUpgrade,
  callHost,
}: Purchase): Promise<PurchaseOutcome> {
  const isSameUser = watchUser()
  const wish = purchaseReason.getWish()
  const { isGooglePlayPaymentAvailable, isGooglePlaySubscriptionChangeAvailable, isCreditPackAvailable } =
    platform.bridgeCapabilities
  const canBuy = isGooglePlayPaymentAvailable && isGooglePlaySubscriptionChangeAvailable
  if (!canBuy || (sold === 'pack' && !isCreditPackAvailable)) {
    offerHostUpdate('Commercial_Pricing_Upgrade_App_Version')
    return 'failed'
  }
  if (isPaymentPending(currentUser.id) && !(await askToPayTwice())) return 'canceled'
  if (!isSameUser()) return 'failed'
  let stopWaiting = () => {}
  const booking = new Promise<PurchaseOutcome>(resolve => {
    stopWaiting = contentEvents.once('purchased', () => resolve('paid'))
  })
  try {
    if (!plan) throw new Error('Nothing was chosen to be bought')
    const reply = await openOrder(plan, isUpgrade ? { operate: 'upgrade' } : {})
    const { orderId, paymentId, channelUserId = '' } = reply
    if (!isSameUser()) return 'failed'
    if (!orderId) throw new Error('The cashier has opened no order for the store')
    const pendingUntil = Date.now() + ANSWER_LIMIT_MS
    const order = { id: orderId, paymentId, userId: currentUser.id, sold, wish }
    keepStoreOrder({ ...order, isToldByStore, pendingUntil })
    commercialEventCache.setCacheKey('transactionId', orderId)
    const answer = awaitStoreAnswer(orderId)
    callHost(orderId, channelUserId, plan)
    const silence = wait(ANSWER_LIMIT_MS).then((): PurchaseOutcome => 'unanswered')
    const outcome = await Promise.race([answer, booking, silence])
    if (outcome === 'paid') await Promise.race([booking, wait(BOOKING_LIMIT_MS)])
    return outcome
  } catch (error) {
    logger.error(LogCategory.PAYMENT, 'A purchase could not be started', error)
    Toast.error(errorText(error))
    return 'failed'
  } finally {
    stopWaiting()
  }
}

/** Refuses to sell a plan to somebody whose plan was bought elsewhere: they would pay for both. */
function purchaseIntercept(): boolean {
  const { channelCode, currentHoldSubscription } = useCreditsStore.getState().currentBilling
  const isFromElsewhere = (origin: string | null | undefined) => !!origin && origin !== brandConfig.appOrigin
  if (!isFromElsewhere(channelCode) && !isFromElsewhere(currentHoldSubscription?.channelCode)) return false
  Toast.info(i18n.get('Commercial_Purchase_Intercept_Toast'))
  tracker.commercial.cross_platform_purchase_error({ failure_reason: 'cross_platform_error' })
  return true
}

interface SubscriptionPurchase {
  productInfo: PlanProduct | undefined
  /** Changes the running plan instead of starting another one. */
  isUpgrade?: boolean
  /** The user has chosen the full price, not the introductory one. */
  isOriginPrice?: boolean
  openFreeTrial?: 'true' | 'false'
}

/** Has the host's store sell a plan. The user has been told how it went; it never fails. */
export async function launchPlaySubscription({
  productInfo,
  isUpgrade = false,
  isOriginPrice = false,
  openFreeTrial = 'true',
}: SubscriptionPurchase): Promise<PurchaseOutcome> {
  if (purchaseIntercept()) return 'failed'
  const { exist, hasSubscribeOnHold } = useCreditsStore.getState().currentBilling
  return buy({
    plan: productInfo,
    sold: 'plan',
    isToldByStore: exist || hasSubscribeOnHold,
    isUpgrade,
    callHost(orderId, userId, { product: productId, channelKey: basePlanId }) {
      if (isUpgrade) {
        const change = { orderId, userId, productId, basePlanId, isUpgrade, useHighestPrice: isOriginPrice }
        hostBridge.processSubscriptionChange?.(JSON.stringify(change))
      } else {
        hostBridge.launchGoogleBillingPurchase?.(
          orderId,
          userId,
          productId,
          basePlanId,
          openFreeTrial,
          isOriginPrice,
        )
      }
    },
  })
}

/** Has the host's store sell a pack of credits, as above. */
export const launchPlayOneTimePurchase = ({
  productInfo,
}: Pick<SubscriptionPurchase, 'productInfo'>): Promise<PurchaseOutcome> =>
  buy({
    plan: productInfo,
    sold: 'pack',
    callHost: (orderId, userId, { product }) =>
      hostBridge.launchGoogleBillingOneTimePurchase?.(orderId, userId, product),
  })
