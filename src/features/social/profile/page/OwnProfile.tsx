import { useGuestLoginPending } from '#/account/isGuestComing'
import { useUserStore } from '#/account/useUserStore'
import { LoginInvitation } from '#/features/social/LoginInvitation'
import { historySync } from '#/navigation/history/historySync'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { parseProfileAddress } from '../model/profileAddress'
import { PersonalProvider } from '../store/usePersonalStore'
import { PersonalPage } from './PersonalPage'
import styles from './PersonalPage.module.css'

/** The profile of whoever is signed in. The next user gets a new one. */
export function OwnProfile() {
  const userState = useUserStore(state => state.userState)
  const isPending = useGuestLoginPending()
  const { userId } = userState
  if (!userId) {
    return (
      !isPending && (
        <div className={styles.invitation}>
          <LoginInvitation type={ErrorViewType.Profile_Drafts_Empty} />
        </div>
      )
    )
  }
  // The tab may open below a screen, which has an address of its own.
  const { tab } = parseProfileAddress(historySync.pageUrl) ?? {}
  return (
    <PersonalProvider
      key={userId}
      init={{ isVisitor: false, userIdParam: userId, currentUserInfo: userState, tab }}
    >
      <PersonalPage />
    </PersonalProvider>
  )
}
