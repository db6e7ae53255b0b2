/*
 * Lays out the top bar of the studio from three answers about the user. A restricted user gets an
 * empty spacer where the search button would be, and the entrances on the other side appear only
 * after login.
 */
import { useIsOtherUser } from '#/account/greenContentRules'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { CreditEntrance } from '#/domain/plans/CreditEntrance'
import { MemberEntrance } from '#/domain/plans/MemberEntrance'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { i18n } from '#/foundation/i18n/i18n'
import { openSearch } from '#/navigation/openSearch'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './StudioHeader.module.css'

/** Search, credits and what is being made. */
export function StudioHeader() {
  const isLogin = useIsLogin()
  const isRestricted = useIsOtherUser()
  // The selector returns the answer of the call, so the header renders again only when that answer
  // changes, not at each change of the store.
  const isUnlimited = useCreditsStore(state => state.getHasUnlimitedCredits())
  return (
    <header className={styles.header}>
      <h1 hidden>{i18n.get('Tab_Studio_Action')}</h1>
      {isRestricted ? (
        <span className={styles.space} />
      ) : (
        <button type="button" className={styles.search} onClick={openSearch}>
          <SvgIcon icon="base-search" size={16} />
          {i18n.get('Studio_Search_Placehodler')}
        </button>
      )}
      {isLogin && (isUnlimited ? <MemberEntrance /> : <CreditEntrance place="studio" />)}
      {isLogin && <TaskEntranceButton />}
    </header>
  )
}
