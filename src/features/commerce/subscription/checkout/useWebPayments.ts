/*
 * Listens on the user's socket for word of a finished payment and answers with a toast, an
 * analytics event and, three seconds later, `onPaid` and a page reload. Plans and other purchases
 * arrive as two events, and both end in `finish`. When the view goes or the user changes, the
 * effect drops both subscriptions and the pending reload.
 */
import { useEffect, useEffectEvent } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { askForReminder } from '#/domain/plans/askForReminder'
import { paidPeriodOf } from '#/domain/plans/runningPlan'
import type { PaymentMessage } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import { socketClient } from '#/foundation/realtime/socketClient'
import { Toast } from '#/foundation/util/Toast'

const ROOM = 'subscribe_base'
const TOAST_MS = 2000
const RELOAD_DELAY_MS = 3000

function report({ subscribeContent }: PaymentMessage, isApi: boolean): void {
  commercialEventCache.dataWareHandle('pay_result', {
    transactionId: '',
    payment_id: subscribeContent.currentPaymentId,
    is_success: true,
    paid_type: 'onerway',
    period: paidPeriodOf(subscribeContent),
    location: isApi ? 'api_page' : undefined,
  })
}

/** While a checkout is open: the server's word that it was paid. Thanks for it, and loads the page with its new rights. */
export function useWebPayments(isApi: boolean, onPaid: () => void): void {
  const userId = useUserStore(state => state.userState.userId)

  // An effect event reads the latest `isApi` and `onPaid`, so neither has to be a dependency that
  // would rejoin the room. It returns the timer because the effect's cleanup has to clear it.
  const finish = useEffectEvent((message: PaymentMessage) => {
    const isOnce = message.type === 'not_subscription_perform'
    Toast.success(
      i18n.get(isOnce ? 'CreditPack_payment_success_tip' : 'Commercial_Googleplaybilling_Success'),
      TOAST_MS,
    )
    report(message, isApi)
    // 'premium-subscribe-year-once' counts as such a plan, 'premium-subscribe-year' does not.
    const isOncePlan = !isOnce && message.subscribeContent.currentChannelPriceId.includes('once')
    if (isApi && isOncePlan) askForReminder()
    return setTimeout(() => {
      onPaid()
      window.location.reload()
    }, RELOAD_DELAY_MS)
  })

  useEffect(() => {
    if (!userId) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const stopPlans = socketClient.join(userId, ROOM, 'subscribe_change').listen(({ data }) => {
      // Another type under this event is ignored.
      if (data.type === 'subscription_create_perform') timer = finish(data)
    })
    const stopOthers = socketClient.join(userId, ROOM, 'not_subscribe_payment').listen(({ data }) => {
      if (data.type === 'not_subscription_perform') timer = finish(data)
    })
    return () => {
      clearTimeout(timer)
      stopPlans()
      stopOthers()
    }
  }, [userId])
}
