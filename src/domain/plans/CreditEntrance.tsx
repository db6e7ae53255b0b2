import { useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useCreditSum, useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { brandResources } from '#/foundation/config/brandResources'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import styles from './CreditEntrance.module.css'
import { useCheckInStore } from './useCheckInStore'

/** The tab in whose header the entrance stands, as events name it. */
export type HeaderPlace = 'home' | 'discover' | 'studio' | 'profile'

const NoCreditsBubble = createLazyComponent(async () => ({
  default: (await import('./NoCreditsBubble')).NoCreditsBubble,
}))

function openCredits(): void {
  tracker.action.point_icon_button_click({})
  requireLogin('checkin_now', () => openStack(PopupId.DailyTask))
}

/** The balance has counted what flew in. */
const finishCollecting = () => useCheckInStore.setState({ collected: 0 })

/**
 * The user's credits. A tap leads to where they come from. The credits of the day's check-in fly in here: they show
 * as a sum of their own before the balance comes back.
 */
export function CreditEntrance({ place = '' }: { place?: HeaderPlace | '' }) {
  const { effective } = useCreditSum()
  const isKnown = useCreditsStore(state => state.isKnown)
  const isMember = useCreditsStore(state => state.isVIP)
  const isSettled = useCheckInStore(state => state.isSettled)
  const collected = useCheckInStore(state => state.collected)
  const unannounced = useCheckInStore(state => state.unannounced)
  const balance = formatNumber(Math.max(0, effective - unannounced))

  const isBubblePlace = place === 'home' || place === 'discover'
  const isGift = collected > 0 && !isMember
  // The balance may be there already: it makes room for the gift and arrives once more.
  const [{ arrivals, hadGift }, setArrivals] = useState({ arrivals: 0, hadGift: isGift })
  if (isGift !== hadGift) setArrivals({ arrivals: arrivals + Number(isGift), hadGift: isGift })
  const restingStage = isSettled ? 'balance' : 'coin'
  return (
    <div className={styles.place}>
      <button
        type="button"
        id={`${ElementId.creditsEntrance}${place}`}
        className={classNames(styles.entrance, isKnown && styles.known)}
        data-stage={isMember ? 'still' : isGift ? 'gift' : restingStage}
        aria-label={`${i18n.get('CreditPlan_Totalcredit_Text')}: ${balance}`}
        onClick={openCredits}
      >
        <img src={brandResources.image.Power_24px} alt="" className={styles.coin} />
        {isGift && <bdi className={styles.gift}>+{formatNumber(collected)}</bdi>}
        <span key={arrivals} className={styles.balance} onAnimationEnd={finishCollecting}>
          <img src={brandResources.image.Power_24px} alt="" />
          <bdi>{balance}</bdi>
        </span>
      </button>
      {platform.isInApp && isBubblePlace && isKnown && effective === 0 && <NoCreditsBubble place={place} />}
    </div>
  )
}
