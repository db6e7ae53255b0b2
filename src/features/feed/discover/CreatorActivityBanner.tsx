/*
 * Shows a button with the contest's cover and countdown to users who meet three conditions, each
 * read from its own store. A change in any of them renders the banner anew, so it can appear or
 * vanish while the page is open. A click is tracked and opens the contest's popup.
 */
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { CreatorEventCountdown } from '#/domain/apps/contest/CreatorEventCountdown'
import { useContestCover } from '#/domain/apps/contest/useContestCover'
import { useCreatorActivityStore } from '#/domain/apps/contest/useCreatorActivityStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CreatorActivityBanner.module.css'

/**
 * Typed as plain strings, so that includes accepts whatever country id the user state holds.
 */
const COUNTRIES: readonly string[] = [COUNTRY_IDS.india, COUNTRY_IDS.indonesia]

/** Leads those who remix to the creator contest, while it lasts and where it is held. */
export function CreatorActivityBanner() {
  const isOver = useCreatorActivityStore(state => state.isActivityEnded)
  const mayRemix = useUserBehaviorStore(state => state.remixEnable)
  // Until the request info is there, no country matches and the banner stays hidden.
  const countryId = useUserStore(({ userState }) => userState.curReqInfo?.countryId ?? '')
  const cover = useContestCover()
  // Stands below the hooks, because React needs the same hooks to run in every render, also when
  // nothing is shown.
  if (isOver || !mayRemix || !COUNTRIES.includes(countryId)) return null

  function open() {
    tracker.action.ceator_activity_banner_click({})
    openStack(PopupId.CreatorActivity, {})
  }

  return (
    <button type="button" className={styles.banner} onClick={open}>
      <img src={cover} alt="" className={styles.cover} />
      <span className={styles.words}>
        <span className={styles.title}>{i18n.get('Creator_Event_Banner_Title')}</span>
        <span className={styles.more}>
          {i18n.get('Creator_Event_Banner_Text')}
          <SvgIcon icon="base-arrowRight" size={14} />
        </span>
      </span>
      <CreatorEventCountdown />
    </button>
  )
}
