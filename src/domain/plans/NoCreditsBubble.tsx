/*
 * Shows a bubble on one tab that leads to the credit packs or to the plans, whichever fits the
 * user. It appears when three things hold together: its tab is the open one, there is something to
 * offer, and the timer found no tap of this kind today. A tap is written to encrypted local
 * storage, where the timer of the next visit reads it. While the bubble is visible, the entry
 * store carries a flag that says so.
 */
import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore, useUserType } from '#/account/useCreditsStore'
import { useEntryStore } from '#/account/useEntryStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import jars from '#brand/Credit_Enough_SVip.svg?url&no-inline'
import emptyJar from '#brand/Credit_Enough_Vip.svg?url&no-inline'
import styles from './NoCreditsBubble.module.css'
import { openCreditPackPopup, openPurchasePopup } from './purchasePopupDispatcher'

type BubbleKind = 'vipCreditTipClick' | 'nonVipCreditTipClick' | 'creditPackTipClick'
/** When each kind of bubble was last tapped. */
type TapTimes = Partial<Record<BubbleKind, number>>

/** The tab has come to rest by then. */
const REST_MS = 300

const readTaps = (): TapTimes =>
  encryptedLocalStorage.getItem<TapTimes>(STORAGE_KEYS.HAS_CLICK_NO_ENOUGH_TIP) ?? {}
/**
 * A kind that was never tapped counts as 1970 and so as not today. A tap at 09:00 lies after
 * today's midnight and gives true; one at 23:00 yesterday gives false.
 */
const wasTappedToday = (kind: BubbleKind) =>
  dayjs()
    .startOf('day')
    .isBefore(readTaps()[kind] ?? 0)

/** Says where to get credits, to users of the app who have none. Once it was tapped, it is gone for the day. */
export function NoCreditsBubble({ place }: { place: 'home' | 'discover' }) {
  const { userType } = useUserType()
  const isMember = useCreditsStore(state => state.isVIP)
  const isOpenTab = useEntryStore(state => state.location1 === place)
  const [isDue, setIsDue] = useState(false)
  const hasPacks = platform.bridgeCapabilities.isCreditPackAvailable

  const memberKind = hasPacks ? 'creditPackTipClick' : 'vipCreditTipClick'
  const hasPlan = userType === UserType.STANDARD || userType === UserType.PLUS
  const kind = hasPlan ? memberKind : 'nonVipCreditTipClick'
  // There is nothing above Plus but packs.
  const isOffered = hasPacks || userType !== UserType.PLUS
  const isShown = isOpenTab && isOffered && isDue

  useEffect(() => {
    if (!isOpenTab) return
    // Storage is read when the timer fires. Leaving the tab earlier clears the timer, so passing
    // through shows nothing.
    const timer = setTimeout(() => setIsDue(!wasTappedToday(kind)), REST_MS)
    return () => {
      clearTimeout(timer)
      setIsDue(false)
    }
  }, [isOpenTab, kind])

  useEffect(() => {
    if (!isShown) return
    useEntryStore.setState({ isShowNoEnoughTip: true })
    // Runs on unmounting too, so the flag can't outlive the bubble.
    return () => useEntryStore.setState({ isShowNoEnoughTip: false })
  }, [isShown])

  // Stays below the hooks, which React needs in the same order at each render.
  if (!isShown) return null

  function open() {
    encryptedLocalStorage.setItem(STORAGE_KEYS.HAS_CLICK_NO_ENOUGH_TIP, {
      ...readTaps(),
      [kind]: Date.now(),
    })
    // The effect above doesn't watch storage, so the bubble must be hidden by hand.
    setIsDue(false)
    if (isMember && hasPacks) openCreditPackPopup(PaymentLocation.NoCreditBubbleTip)
    else openPurchasePopup(PaymentLocation.NoCreditBubbleTip)
  }

  const memberText = hasPacks ? 'CreditsPlan_No_Enough_CreditPackTip' : 'CreditsPlan_No_Enough_VipTip'
  return (
    <div className={styles.bubble}>
      <GuideBubble position="rightTop" type={isMember ? 'task' : undefined}>
        <button type="button" className={styles.offer} onClick={open}>
          <img src={isMember ? jars : emptyJar} alt="" />
          {i18n.get(isMember ? memberText : 'CreditPlan_No_Enough_Tip')}
          <SvgIcon icon="base-arrowRight" size={20} />
        </button>
      </GuideBubble>
    </div>
  )
}
