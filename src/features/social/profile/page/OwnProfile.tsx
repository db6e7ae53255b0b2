import { useGuestLoginPending } from '#/account/isGuestComing'
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { PersonalProvider } from '../store/usePersonalStore'
import { PersonalPage } from './PersonalPage'
import styles from './PersonalPage.module.css'

/** The profile of whoever is signed in. The next user gets a new one. */
export function OwnProfile() {
  const userState = useUserStore(state => state.userState)
  const { userId } = userState
  if (!userId) return <LoginInvitation />
  return (
    <PersonalProvider
      key={userId}
      init={{ isVisitor: false, userIdParam: userId, currentUserInfo: userState }}
    >
      <PersonalPage />
    </PersonalProvider>
  )
}

/** Only an address leads here without an account: the tab itself asks for a login before it opens. */
function LoginInvitation() {
  const isPending = useGuestLoginPending()
  if (isPending) return null
  return (
    <ErrorView
      type={ErrorViewType.Profile_Drafts_Empty}
      imageSize="large"
      emptyClassName={styles.invitation}
      propButtonText={i18n.get('Login_Login_Action')}
      propAction={() => openLoginWithReason('profile_click')}
    />
  )
}
