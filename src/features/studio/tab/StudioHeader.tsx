import { useIsOtherUser } from '#/account/greenContentRules'
import { requireLogin } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { CreditEntrance } from '#/domain/plans/CreditEntrance'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { focusHiddenInput } from '#/foundation/util/domHelpers'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './StudioHeader.module.css'

function openSearch() {
  // iOS shows the keyboard only for a field that takes the focus during the tap.
  if (platform.isIos) focusHiddenInput()
  openStack(PopupId.SearchWrapper)
}

/** Search, credits and what is being made. */
export function StudioHeader() {
  const isLogin = useIsLogin()
  const isRestricted = useIsOtherUser()
  const isUnlimited = useCreditsStore(state => state.getHasUnlimitedCredits())
  return (
    <header className={styles.header}>
      <h1 hidden>{i18n.get('Tab_Studio_Action')}</h1>
      {isRestricted ? (
        <span className={styles.space} />
      ) : (
        <button
          type="button"
          className={styles.search}
          onClick={() => requireLogin('search_click', openSearch)}
        >
          <SvgIcon icon="base-search" size={16} />
          {i18n.get('Studio_Search_Placehodler')}
        </button>
      )}
      {isLogin && !isUnlimited && <CreditEntrance place="studio" />}
      {isLogin && <TaskEntranceButton />}
    </header>
  )
}
