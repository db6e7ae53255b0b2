/*
 * Shows one of two views below a shared title, chosen by a flag in the contest store. Both views
 * report presses under the same event and differ in its type.
 */
import { tracker } from '#/analytics/tracker'
import { useCreatorActivityStore } from '#/domain/apps/contest/useCreatorActivityStore'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './ContestResult.module.css'

const ICON_PX = 32

/** Who has won, or that nobody knows yet. */
export function ContestResult() {
  // The selector subscribes to this flag alone, so the view switches when it changes and other
  // changes in the store cause no render.
  const isPublic = useCreatorActivityStore(state => state.isPublicEnded)
  return (
    <section>
      <h2 className={styles.title}>{i18n.get('Creator_Event_Announced')}</h2>
      {isPublic ? <Announcement /> : <Waiting />}
    </section>
  )
}

/**
 * A press is only counted here; nothing opens.
 */
const Waiting = () => (
  <button
    type="button"
    className={styles.waiting}
    onClick={() => tracker.action.award_announcement_click({ type: 'wrong' })}
  >
    <SvgIcon icon="base-trophy" size={ICON_PX} />
    {i18n.get('Creator_Event_Page_Award1')}
  </button>
)

function Announcement() {
  function open() {
    tracker.action.award_announcement_click({ type: 'true' })
    // The button is drawn only when this URL is set, so open() isn't reached with an empty one.
    openInNewTab(settings.contestResultsUrl)
  }
  return (
    <div className={styles.announced}>
      <p>
        <SvgIcon icon="base-trophy" size={ICON_PX} />
        {i18n.get('Creator_Event_Page_Award3')}
      </p>
      {settings.contestResultsUrl && (
        <Button type="secondary" block onClick={open}>
          {i18n.get('Creator_Event_Page_Award_View')}
        </Button>
      )}
    </div>
  )
}
