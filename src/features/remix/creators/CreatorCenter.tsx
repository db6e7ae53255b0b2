/*
 * Lays out a creator's page under a sticky header: figures of the signed-in user, then guides and
 * templates.
 */
import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './CreatorCenter.module.css'
import { CreatorFigures } from './CreatorFigures'
import { CreatorGuides } from './CreatorGuides'
import { FreshTemplates } from './FreshTemplates'

/** A creator's own page: how their apps do, and where the next one starts. */
export function CreatorCenter() {
  // The figures wait until there is a user id. It is also their key, so another account starts
  // with fresh state.
  const userId = useUserStore(state => state.userState.userId)
  const back = usePopupBack(PopupId.CreatorCenter, '/')

  // Reported from the cleanup, so it counts however the page goes away, not just through the back
  // button.
  useEffect(() => () => tracker.action.creator_center_close({}), [])

  return (
    <div className={styles.page}>
      <Header isSticky title={i18n.get('Creator_Center_Title')} onBack={back} />
      <main className={styles.content}>
        {userId && <CreatorFigures key={userId} userId={userId} />}
        <CreatorGuides />
        <FreshTemplates />
      </main>
    </div>
  )
}
