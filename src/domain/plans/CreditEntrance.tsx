import { requireLogin } from '#/account/requireLogin'
import { useCreditSum, useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { brandResources } from '#/foundation/config/brandResources'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { classNames } from '#/ui-kit/classNames'
import styles from './CreditEntrance.module.css'

/** The tab in whose header the entrance stands, as events name it. */
export type HeaderPlace = 'home' | 'discover' | 'studio' | 'profile'

function openCredits(): void {
  tracker.action.point_icon_button_click({})
  requireLogin('checkin_now', () => openStack(PopupId.DailyTask))
}

/** The user's credits. A tap leads to where they come from. */
export function CreditEntrance({ place = '' }: { place?: HeaderPlace | '' }) {
  const { effective } = useCreditSum()
  const isKnown = useCreditsStore(state => state.isKnown)
  const content = (
    <>
      <img src={brandResources.image.Power_24px} alt="" className={styles.coin} />
      <bdi>{formatNumber(effective)}</bdi>
    </>
  )
  const shared = {
    id: `${ElementId.creditsEntrance}${place}`,
    className: classNames(styles.pill, isKnown && styles.ready),
    'aria-hidden': !isKnown,
    'aria-label': `${i18n.get('CreditPlan_Totalcredit_Text')}: ${effective}`,
  }
  if (!isScreenBuilt(PopupId.DailyTask)) {
    return (
      <div role="status" {...shared}>
        {content}
      </div>
    )
  }
  return (
    <button type="button" {...shared} onClick={openCredits}>
      {content}
    </button>
  )
}
