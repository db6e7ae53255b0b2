import { trackPayResult, trackPurchaseCreditsResult } from '#/analytics/purchases/commercialEventCache'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { billingApi } from '#/foundation/api/billingApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import type { StoreAnswer } from '#/foundation/platform/hostBridge'
import { currentUser } from '#/foundation/state/currentUser'
import { DAY_MS, MINUTE_MS } from '#/foundation/util/spans'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import { isAwaited, keepStoreOrder, readStoreOrders, type StoreOrder } from './storeOrders'

/**
 * What became of a purchase. `failed`: it never reached the store, or the server doesn't believe its receipt.
 * `unanswered`: nobody waits for the store any longer, but what it sells later is booked all the same.
 */
export type PurchaseOutcome = 'paid' | 'canceled' | 'pending' | 'owned' | 'refused' | 'failed' | 'unanswered'

const OUTCOMES: Record<string, PurchaseOutcome> = {
  cancel: 'canceled',
  pending: 'pending',
  'already owned': 'owned',
}
const NOTICES: Partial<Record<PurchaseOutcome, TextKey>> = {
  canceled: 'Commercial_Googleplaybilling_Canceled',
  pending: 'Commercial_Googleplaybilling_Pending',
  owned: 'Commercial_Googleplaybilling_Owned',
  refused: 'Commercial_Googleplaybilling_Refused',
}

// Reports have always named these two reasons in Chinese: "left by hand or failed", "not verified".
const NO_REASON = '手动取消或支付异常'
const NOT_VERIFIED = '校验失败'
const PACK_TYPE = 2
/** Somebody has paid, so a lost connection is not the end of it. */
const RETRY_DELAYS_MS = [1000, 4000]
/** Until the server is asked again, if the connection doesn't return before. */
const RESUME_MS = 20_000
/** After that the store gives up waiting for the money, or pays back what nobody has confirmed. */
const PENDING_MS = 3 * DAY_MS
/** By then the server has heard from the store itself. */
const STORE_WORD_MS = 2 * MINUTE_MS

const waiting = new Map<string, (outcome: PurchaseOutcome) => void>()
const onTheirWay = new Set<string>()

function reportFailure({ id, sold, wish }: StoreOrder, failure_reason: string): void {
  const { reason, traceInfo, locations } = wish ?? purchaseReason.getWish()
  const failure = {
    transactionId: id,
    is_success: false,
    paid_type: 'google_play',
    trace_info: traceInfo,
    failure_reason,
  }
  if (sold === 'pack') {
    const { location1, location2 } = locations
    trackPurchaseCreditsResult({ ...failure, location1, location2, ...reason })
  } else {
    const { app_id, tag_id } = reason
    trackPayResult({ ...failure, app_id, tag_id })
  }
}

/** Whether the server accepts a receipt; nothing when it could not be asked. */
async function verify({ receipt = '', sold }: StoreOrder): Promise<boolean | undefined> {
  for (const delay of [...RETRY_DELAYS_MS, 0]) {
    try {
      const reply = await billingApi.verifyReceipt(receipt, 'google', sold === 'pack' ? PACK_TYPE : undefined)
      return reply.code === 0 ? reply.data?.verifyResult === true : undefined
    } catch (error) {
      logger.error(LogCategory.PAYMENT, 'A receipt could not be verified', error)
    }
    await wait(delay)
  }
  return undefined
}

/** Shows the server a receipt. One that it could not look at is shown again as soon as there is a connection. */
async function deliver(order: StoreOrder): Promise<PurchaseOutcome> {
  if (order.isDone || order.userId !== currentUser.id || onTheirWay.has(order.id)) return 'paid'
  onTheirWay.add(order.id)
  const isValid = order.isToldByStore || (await verify(order))
  onTheirWay.delete(order.id)
  // The server may have told of the payment by itself, and everybody has heard of it.
  if (readStoreOrders().some(({ id, isDone }) => id === order.id && isDone)) return 'paid'
  if (isValid === undefined && isAwaited(order)) {
    resumeWhenOnline()
    return 'pending'
  }
  const answered = { ...order, receipt: undefined }
  if (order.isToldByStore) keepStoreOrder({ ...answered, pendingUntil: Date.now() + STORE_WORD_MS })
  else keepStoreOrder({ ...answered, isDone: true })
  if (isValid) {
    contentEvents.emit('paymentVerified', order)
    return 'paid'
  }
  reportFailure(order, NOT_VERIFIED)
  Toast.error(i18n.get('Commercial_Googleplaybilling_Failure'))
  return 'failed'
}

let stopWaitingForLine = () => {}

function resumeWhenOnline(): void {
  stopWaitingForLine()
  const timer = setTimeout(resumePurchases, RESUME_MS)
  window.addEventListener('online', resumePurchases)
  stopWaitingForLine = () => {
    clearTimeout(timer)
    window.removeEventListener('online', resumePurchases)
  }
}

function endUnpaid(order: StoreOrder, info: string): PurchaseOutcome {
  const outcome = OUTCOMES[info] ?? 'refused'
  if (outcome === 'canceled' && order.sold === 'plan') {
    tracker.commercial.google_play_popup_close_manually({ transactionId: order.id })
  } else {
    reportFailure(order, info || NO_REASON)
  }
  keepStoreOrder({ ...order, pendingUntil: outcome === 'pending' ? Date.now() + PENDING_MS : undefined })
  return outcome
}

const takeAnswer =
  (sold: StoreOrder['sold']) =>
  async (...[receipt, id, info]: StoreAnswer): Promise<void> => {
    const known = readStoreOrders().find(order => order.id === id)
    const order: StoreOrder = known ?? { id, sold, userId: currentUser.id }
    const paid = { ...order, receipt, pendingUntil: Date.now() + PENDING_MS }
    if (receipt && !order.isDone) keepStoreOrder(paid)
    const outcome = receipt ? await deliver(paid) : endUnpaid(order, info)
    const notice = NOTICES[outcome]
    if (notice && order.userId === currentUser.id) Toast.info(i18n.get(notice))
    waiting.get(id)?.(outcome)
    waiting.delete(id)
  }

const takers = { plan: takeAnswer('plan'), pack: takeAnswer('pack') }

/** The store may answer at any time: at once, days later, twice, or after the page was loaded anew. */
function listenToStore(): void {
  window.handleGooglePlayPaymentCallback = takers.plan
  window.handleGooglePlayOnetimePaymentCallback = takers.pack
}

/** Resolves when the store has answered, and the server has seen the receipt. Ask before the store is asked. */
export function awaitStoreAnswer(orderId: string): Promise<PurchaseOutcome> {
  listenToStore()
  return new Promise(resolve => waiting.set(orderId, resolve))
}

/** For a user who comes (back): what they paid while nobody listened, or while somebody else was signed in. */
export function resumePurchases(): void {
  stopWaitingForLine()
  listenToStore()
  for (const [sold, ...answer] of window.earlyStoreAnswers?.splice(0) ?? []) void takers[sold](...answer)
  for (const order of readStoreOrders()) {
    if (order.receipt && order.userId === currentUser.id) void deliver(order)
  }
}
