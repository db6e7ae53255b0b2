/*
 * Shows how many runs are locked and, where the plans popup is built, makes the whole notice a
 * button to it. The credits store works out both the number shown and the payment location from
 * the same two counts. A press first notes which app led to the purchase, then opens the popup.
 */
import type { CSSProperties } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tagContext } from '#/analytics/context/loggingContext'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LockedFilterTips.module.css'

interface LockedFilterTipsProps {
  /** The user's runs of the app, and the downloads of its results. */
  count?: number
  downloadTotal?: number
  appDetail?: Publication
  className?: string
  style?: CSSProperties
}

/** Tells a free user that this app's free runs are used up; leads to the plans. */
export function LockedFilterTips({
  count = 0,
  downloadTotal = 0,
  appDetail,
  className,
  style,
}: LockedFilterTipsProps) {
  // Selecting just the number means the notice renders again only when that number changes.
  const lockedCount = useCreditsStore(
    state => state.checkExceedUseLimitation(count, downloadTotal).lockedCount,
  )

  const { generatePlace = '' } = useTrackingParams()

  function openPlans() {
    // Asked anew at the press, so infoType follows the store as it is then, not as it was at the
    // last render.
    const { infoType } = useCreditsStore.getState().checkExceedUseLimitation(count, downloadTotal)
    const { id = '', shortId = '' } = appDetail?.resource ?? {}
    // An empty label becomes 'none' too, because of ||; the fields with ?? fall back only on null
    // or undefined.
    purchaseReason.note({
      app_id: id,
      short_id: shortId,
      ability_name: getAbilityName(appDetail) ?? '',
      tag_id: tagContext().labelId || 'none',
      user_scene: userSceneName(appDetail) ?? '',
      entry_point: generatePlace,
    })
    // When the check names no location, the reach3limit one stands in.
    openSubscriptionHalfPopup(PaywallReason.VipApp, infoType ?? PaymentLocation.reach3limit)
  }

  const words = (
    <>
      <img src={brandResources.image.Limit_Detail_Vip_Icon} alt="" width={68} height={53} />
      <span className={styles.text}>{i18n.get('Business_Locked_Filter_Tips', { number: lockedCount })}</span>
    </>
  )
  // Shared by both forms, so the div and the button look alike to the caller's class and style.
  const look = { className: classNames(styles.tips, className), style }
  if (!isScreenBuilt(PopupId.SubscriptionHalfScreenPopupSVIP)) return <div {...look}>{words}</div>
  return (
    <button type="button" {...look} onClick={openPlans}>
      {words}
      <SvgIcon icon="base-arrowRight" size={16} />
    </button>
  )
}
