import { PLAY_PLAN_KEYS } from '#/account/model/subscriptionKeys'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'
import { openStack } from '#/navigation/popupStack'

const REPEATED_CALL_MS = 5000

interface RenewalRecord {
  /** Of the last offer, in milliseconds. */
  openTime?: number
  /** Leaving the paywall asks once more after each offer: false means it is still to come. */
  showLeaveRetention?: boolean
}

const readRecord = (): RenewalRecord =>
  parseJson<RenewalRecord | null>(localStorage.getItem(STORAGE_KEYS.RENEW_SUBSCRIBE_POPUP_DATA)) || {}

const keepRecord = (record: RenewalRecord) =>
  localStorage.setItem(STORAGE_KEYS.RENEW_SUBSCRIBE_POPUP_DATA, JSON.stringify(record))

const isBeforeToday = (time: number) =>
  new Date(time).toDateString() !== new Date().toDateString() && time < Date.now()

/** Whether the host's store sells one of the plans of the offer. */
function isSoldByHost(): boolean {
  const offer = commercialStore.getState().updateSubscribeInfo
  const keys = [offer?.monthSubscribeKey, offer?.quarterSubscribeKey, offer?.yearSubscribeKey].filter(Boolean)
  return !!window.subscriptionInfoList?.some(({ basePlanId }) => keys.includes(basePlanId))
}

/** Somebody whose subscription has run out is offered its renewal; notes the plans for the paywall. */
export function checkRenewalOfferEligibility(): boolean {
  const { exist, lastExpiredSubscription } = useCreditsStore.getState().currentBilling
  const isEligible = !exist && !!lastExpiredSubscription?.billInterval
  commercialStore.setState({
    updateSubscribeInfo: isEligible
      ? {
          isSVIP: true,
          discountTriggerTime: 'first_start',
          weekSubscribeKey: PLAY_PLAN_KEYS.standardWeekResubscribe,
          yearSubscribeKey: PLAY_PLAN_KEYS.standardYearResubscribe,
        }
      : undefined,
  })
  return isEligible
}

/** Whether the renewal is offered now: once a day, and only while the store sells it. To be asked once at each start. */
export function isRenewalDue(): boolean {
  const { openTime, showLeaveRetention } = readRecord()
  // What was to follow the last offer belonged to that start.
  if (showLeaveRetention === false && openTime && Date.now() - openTime >= REPEATED_CALL_MS) {
    keepRecord({ openTime, showLeaveRetention: true })
  }
  return isSoldByHost() && (!openTime || isBeforeToday(openTime))
}

/** Shows former members the plans, and over them their renewal at a lower price. */
export function openRenewalRecovery(): void {
  openStack(PopupId.AppPurchasePageSVIP, { infoType: PaymentLocation.FirstScreenRenewalRecovery })
  keepRecord({ openTime: Date.now(), showLeaveRetention: false })
}

/** Asked by the paywall when the user leaves it: false exactly once after each renewal offer. */
export function isShowRenewSubscribePopup(): boolean {
  if (!isSoldByHost()) return true
  const { openTime, showLeaveRetention } = readRecord()
  if (showLeaveRetention === false) keepRecord({ openTime, showLeaveRetention: true })
  const { exist, channel } = useCreditsStore.getState().currentBilling
  return (exist && channel === 'google') || showLeaveRetention !== false
}
