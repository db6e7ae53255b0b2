/*
 * Runs a card payment through the provider's form and turns its callbacks into one promise. The
 * script is loaded on demand and the form drawn into the container that the payment sheet has
 * ready. A charge resolves, a refusal or an error is reported and rejects, and a bank check leaves
 * the page after the facts of the sale were put into local storage. The same facts go into the
 * reports of failure.
 */
import type { PlanProduct } from '#/account/model/planProducts'
import { loadScript } from '#/account/signIn/loadScript'
import type { CommercialProperties } from '#/analytics/events/CommercialEvents'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { paidPeriodOf } from '#/domain/plans/runningPlan'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { env } from '#/foundation/config/env'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'

const SCRIPT_ID = 'cardFormScript'
/**
 * Says only that the request was taken. Whether the card was charged is in the status.
 */
const ACCEPTED = '20000'
const WEB_ADDRESS = /^https?:\/\//
/**
 * Compared with the provider's whole message, so it has to match to the letter. Any other wording
 * is shown to the customer as it came.
 */
const UNSUPPORTED_CARD = 'Payment Error Card Brand/3DS/Service is not supported'
/**
 * The keys also define PaymentMethod. A method added here needs a name in PaymentPagePopup's table
 * too, or the lookup there no longer compiles.
 */
const PAID_METHODS = { CARD: 'cards', GooglePay: 'google_pay', weChat: 'wechat' }

export type PaymentMethod = keyof typeof PAID_METHODS

interface CardPaymentResult {
  respCode: string
  respMsg?: string
  /** "S": paid. "R": the bank wants to see the customer first, on a page of its own. */
  status?: string
  redirectUrl?: string
}

/**
 * What the script of the web payment provider brings along. It draws the form into the container, and raises `onReady`
 * on the page when it stands.
 */
interface CardFormKit {
  open: (form: {
    container: string
    transactionId: string
    mode: PaymentMethod
    environment: 'production' | 'sandbox'
    variables: Record<string, string>
    styles: Record<string, string>
    onCompleted: (result: CardPaymentResult) => void
    onError: (error: { respMsg?: string }) => void
  }) => void
}

/**
 * Optional, because the kit exists only after its script has run.
 */
declare global {
  interface Window {
    cardFormKit?: CardFormKit
  }
}

interface Sale {
  plan: Pick<PlanProduct, 'billInterval' | 'channelKey'>
  method: PaymentMethod
  appOrigin: AppOrigin
}

/**
 * The location is set for API sales only. The period is worked out from interval and channel key:
 * "Op-Yr" with "pro-once" gives "one year".
 */
const describe = ({ plan, method, appOrigin }: Sale): CommercialProperties => ({
  location: appOrigin === AppOrigin.ORVO_API ? 'api_page' : undefined,
  paid_method: PAID_METHODS[method],
  period: paidPeriodOf({ billInterval: plan.billInterval, currentChannelPriceId: plan.channelKey }),
})

/** Draws the card form and resolves once the card was charged. Rejects with the words for the customer. */
export async function payByCard(transactionId: string, paymentId: string, sale: Sale): Promise<void> {
  // A kit that is already on the page is used again, so a second payment does not load the script
  // twice.
  if (!window.cardFormKit) await loadScript(settings.cardFormUrl, SCRIPT_ID)
  // Held in a constant so that the check below still counts inside the promise's callback, where
  // TypeScript would doubt a property of window again.
  const { cardFormKit } = window
  if (!cardFormKit) throw new Error('The provider has no card form')
  const facts = describe(sale)

  // Reports failures only. A charge is not reported from here, and the customer who goes to the
  // bank is reported on by the page that comes back.
  function fail(reason: string) {
    commercialEventCache.dataWareHandle('pay_result', {
      ...facts,
      transactionId,
      is_success: false,
      failure_reason: reason,
      paid_type: 'onerway',
    })
  }

  return new Promise((resolve, reject) => {
    cardFormKit.open({
      container: ElementId.cardForm,
      transactionId,
      mode: sale.method,
      environment: env.isProd ? 'production' : 'sandbox',
      variables: { colorBackground: 'white' },
      styles: { border: '1px solid rgba(234, 236, 240, 1)', 'background-color': 'white' },
      // The empty defaults keep the word "undefined" out of messages. Code "5" with "No funds"
      // reports "No funds" and rejects with "Payment Error No funds".
      onCompleted({ respCode, respMsg = '', status, redirectUrl = '' }) {
        if (respCode !== ACCEPTED) {
          fail(respMsg)
          reject(`Payment Error ${respMsg}`)
        } else if (status === 'S') resolve()
        else if (status === 'R') {
          // Checked before anything is written or opened, so an address like "javascript:alert(1)"
          // leaves no record behind.
          if (!WEB_ADDRESS.test(redirectUrl)) return reject(new Error('The bank has no page to go to'))
          // The page that comes back from there reports the payment.
          const known = { ...commercialEventCache.postProcessor(), ...facts, payment_id: paymentId }
          // Written before the page is left, since nothing held in memory outlives that. The
          // transaction is part of the key, as in "transactionId-t1", which keeps several
          // purchases apart. On equal names the facts of this sale win over the cached ones.
          localStorage.setItem(`transactionId-${transactionId}`, JSON.stringify(known))
          window.location.assign(redirectUrl)
        }
      },
      // The report gets the whole error as JSON, the customer only its message, or a translated
      // text where the card is not supported.
      onError(error) {
        fail(JSON.stringify(error))
        reject(
          error.respMsg === UNSUPPORTED_CARD ? i18n.get('Commercial_Onerway_Payment_Error') : error.respMsg,
        )
      },
    })
  })
}
