/*
 * Sells one plan in a sheet. Where WeChat is offered the customer first picks a method, otherwise
 * the card form starts at once. Mounting the payment part opens an order, then WeChat redirects
 * the browser or the provider's card form takes over. A failure is shown as a toast and leads back
 * to the choice of method for WeChat, while for a card it closes the popup.
 */
import { useEffect, useState } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { openOrder } from '#/domain/plans/store/openOrder'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { brandConfig } from '#/foundation/config/brandConfig'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { currentUrlKey, goToUrl } from '#/foundation/i18n/localeNavigation'
import { ElementId } from '#/foundation/markers'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import { popStack } from '#/navigation/popupStack'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import { isPaidOnce } from '../model/webPlans'
import styles from './PaymentPagePopup.module.css'
import { type PaymentMethod, payByCard } from './payByCard'
import { useWebPayments } from './useWebPayments'

/**
 * Names for the event that is sent when a payment starts. The result events in payByCard have a
 * table of their own, where CARD is "cards" and not "card".
 */
const METHOD_NAMES = { CARD: 'card', GooglePay: 'google_pay', weChat: 'wechat' }
/** The provider's thanks stay readable. */
const THANKS_MS = 3000

export interface PaymentPagePopupProps {
  productInfo: PlanProduct
  /** Sells plans, or those of the developer API. */
  appOrigin: AppOrigin.ORVO_WEB | AppOrigin.ORVO_API
}

const close = () => popStack(PopupId.PaymentPagePopup)

/**
 * Picks a pair of texts by interval, then one of the two by whether the plan is paid once. "Yr" is
 * looked for first, then "Mo", and anything else counts as a week. Only the bare "Once" has no
 * period, so the price stands alone.
 */
function periodText({ billInterval }: PlanProduct): string {
  if (billInterval === 'Once') return ''
  const [once, renewing] = billInterval.includes('Yr')
    ? (['Commercial_PlanC_Year', 'Commercial_PlanC_Per_Year_Text'] as const)
    : billInterval.includes('Mo')
      ? (['Commercial_PlanB_Month_Description', 'Commercial_Plan_time_month'] as const)
      : (['Commercial_PlanC_Week', 'Commercial_PlanC_Per_Week_Text'] as const)
  return i18n.get(isPaidOnce({ billInterval }) ? once : renewing)
}

/** Pays for a web plan by card, or by WeChat where that is how people pay once. */
export function PaymentPagePopup({ productInfo: plan, appOrigin }: PaymentPagePopupProps) {
  const isApi = appOrigin === AppOrigin.ORVO_API
  const isInChina = useRegionStore(state => state.isInChina)
  // Either sign of a single payment will do, the billing interval or a name with "Once" in it.
  // Renewing plans go by card in China too.
  const offersWeChat = isInChina && (isPaidOnce(plan) || plan.name.includes('Once'))
  // Undefined means that the customer has still to choose, and shows the two rows.
  const [method, setMethod] = useState<PaymentMethod | undefined>(offersWeChat ? undefined : 'CARD')
  useWebPayments(isApi, close)

  // The method is the key of Payment, so another method mounts a new one with its own order. When
  // a payment fails it may call onFailed with undefined, which brings the rows back.
  return (
    <div className={styles.sheet}>
      <SheetHeader title={`${brandConfig.productName} ${plan.level || 'Pro'}`} onClose={close} />
      <div className={styles.body}>
        {offersWeChat && !method && (
          <p className={styles.note}>{i18n.get('Commercial_PlanB_InvoicesNotVAT_Description')}</p>
        )}
        <p className={styles.price}>
          <span>{periodText(plan)}</span>
          <bdi>{plan.price}</bdi>
        </p>
        {method ? (
          <Payment key={method} plan={plan} appOrigin={appOrigin} method={method} onFailed={setMethod} />
        ) : (
          <>
            <SheetRow
              icon="social-weChat"
              title={i18n.get('Commercial_PlanB_WechatPay_Button')}
              onClick={() => setMethod('weChat')}
            />
            <SheetRow
              icon="base-card"
              title={i18n.get('Commercial_Plan_mentod')}
              onClick={() => setMethod('CARD')}
            />
          </>
        )}
        {isApi && <ApiTerms />}
        {settings.cardFormPrivacyUrl && <Provider privacyUrl={settings.cardFormPrivacyUrl} />}
      </div>
    </div>
  )
}

function ApiTerms() {
  // Only the Chinese pages put their language into this address: "/zh/api-privacy-terms" there,
  // "/api-privacy-terms" for all other languages.
  const prefix = currentUrlKey() === 'zh' ? '/zh' : ''
  const link = `${window.location.origin}${prefix}/api-privacy-terms`
  return <p className={styles.note}>{i18n.getHtml('Commercial_PlanB_APITerms_Description', { link })}</p>
}

/** Who sees the card's number. */
function Provider({ privacyUrl }: { privacyUrl: string }) {
  // Shows just the host of the privacy address. The setting has to be a full address with its
  // scheme, because new URL throws on a relative one.
  return (
    <p className={styles.note}>
      {i18n.get('Commercial_Plan_explain')} <bdi>{new URL(privacyUrl).hostname}</bdi>.{' '}
      <a href={privacyUrl} target="_blank" rel="noreferrer">
        {i18n.get('Commercial_Plan_privacy')}
      </a>
    </p>
  )
}

interface PaymentProps {
  plan: PlanProduct
  appOrigin: AppOrigin
  method: PaymentMethod
  /** Nothing was paid: another way may work. */
  onFailed: (next: undefined) => void
}

/** One try to pay: opens an order, then the provider takes over. */
function Payment({ plan, appOrigin, method, onFailed }: PaymentProps) {
  const [isLoading, setIsLoading] = useState(true)
  const isWeChat = method === 'weChat'
  // WeChat needs no form of ours, but a card cannot be paid without the address of the form's
  // script.
  const canPay = isWeChat || !!settings.cardFormUrl

  // The order has to come first, since both ways need what it returns: WeChat the address to go
  // to, the card form the transaction. An error at any step goes to the catch in the effect below.
  async function pay() {
    const isApi = appOrigin === AppOrigin.ORVO_API
    commercialEventCache.dataWareHandle('pay_plan_popup', {
      product_type: plan.level,
      period: plan.billInterval,
      paid_method: METHOD_NAMES[method],
      source_type: isApi ? 'pricing_api' : 'pricing_toC',
      location: 'api_page',
    })
    const order = await openOrder(plan, {
      propAppOrigin: appOrigin,
      wechatMode: isWeChat ? 'WAP' : undefined,
    })
    // With WeChat the payment goes on at another address, so the card steps below must not run.
    if (isWeChat) {
      if (order.redirectUrl) goToUrl(order.redirectUrl)
      return
    }
    // Resolves only after a charge. A refused card rejects, which skips both the pause and the way
    // back.
    await payByCard(order.transactionId ?? '', order.paymentId, { plan, method, appOrigin })
    await wait(THANKS_MS)
    // The page to return to after paying, if one was noted in this session. Without it no
    // navigation happens here.
    const origin = sessionStorage.getItem(SESSION_KEYS.PAYMENT_ORIGIN_URL)
    if (origin) goToUrl(origin)
  }

  // The timer is what keeps it to one order: when React mounts, cleans up and mounts again, the
  // first timer is cleared before it can fire. The empty list of dependencies means that the props
  // from mounting are used, which is why a new method needs a new mount.
  useEffect(() => {
    if (!canPay) return
    const showForm = () => setIsLoading(false)
    // Listening starts before the timer can load the form, or the event might be missed and the
    // spinner would stay.
    window.addEventListener('onReady', showForm)
    // An order is opened once, even where React runs effects twice.
    const timer = setTimeout(() => {
      pay().catch(error => {
        // payByCard rejects with a string when the words are meant for the customer. Other errors
        // are put into words first.
        Toast.error(typeof error === 'string' ? error : errorText(error))
        if (isWeChat) onFailed(undefined)
        else void close()
      })
    })
    // Clears a timer that has yet to fire. A payment already under way is not stopped by this.
    return () => {
      clearTimeout(timer)
      window.removeEventListener('onReady', showForm)
    }
  }, [])

  // Comes after the hooks, which have to run on every render. The effect makes the same check, so
  // no order is opened while this note is shown.
  if (!canPay) {
    const isApi = appOrigin === AppOrigin.ORVO_API
    const reason = isApi ? 'API_Purchase_Disable_title' : 'Commercial_Payment_Disable_Text'
    return <p className={styles.note}>{i18n.get(reason)}</p>
  }
  // The card container is there from the first render, under the spinner, because the provider
  // looks it up by its id before onReady ends the loading.
  return (
    <div className={styles.form}>
      {!isWeChat && <div id={ElementId.cardForm} />}
      {isLoading && <LoadingIndicator className={styles.wait} />}
    </div>
  )
}
