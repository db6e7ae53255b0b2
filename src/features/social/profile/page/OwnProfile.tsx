import { useUserStore } from '#/account/useUserStore'
import { PersonalProvider } from '../store/usePersonalStore'
import { PersonalPage } from './PersonalPage'

/** The profile of whoever is signed in. The next user gets a new one. */
export function OwnProfile() {
  const userState = useUserStore(state => state.userState)
  const { userId } = userState
  if (!userId) return null
  return (
    <PersonalProvider
      key={userId}
      init={{ isVisitor: false, userIdParam: userId, currentUserInfo: userState }}
    >
      <PersonalPage />
    </PersonalProvider>
  )
}
