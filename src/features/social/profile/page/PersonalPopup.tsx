import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import type { UserBrief } from '#/foundation/api/records/people'
import { loadPage } from '#/navigation/history/historySync'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'
import { isTabOpen, type ProfileTabPath, parseProfileAddress } from '../model/profileAddress'
import { PersonalProvider } from '../store/usePersonalStore'
import { PersonalPage } from './PersonalPage'

export interface PersonalPopupProps {
  /** Whose profile it is. Missing where the page was entered by its address. */
  user?: UserBrief
  /** Where its address leads; which part opens, the address says. */
  tab?: ProfileTabPath
}

function readEntrance(user?: UserBrief) {
  const address = parseProfileAddress(window.location.pathname)
  const userId = user?.userId ?? address?.userId
  const isOwn = useUserStore.getState().getIsMyself(userId)
  return {
    userId,
    isForbidden: !user && address !== undefined && !isTabOpen(address.tab, !isOwn),
  }
}

/** Somebody's profile, over other screens or as a page of its own. */
export function PersonalPopup({ user }: PersonalPopupProps) {
  const [{ userId, isForbidden }] = useState(() => readEntrance(user))
  const viewerId = useUserStore(state => state.userState.userId ?? '')

  useEffect(() => {
    if (isForbidden) void loadPage('/')
  }, [isForbidden])

  if (isForbidden) return null
  if (!userId) return <NotFoundPage />
  return (
    // Another viewer has other likes and follows.
    <PersonalProvider
      key={viewerId}
      init={{ isVisitor: userId !== viewerId, userIdParam: userId, currentUserInfo: user ?? {} }}
    >
      <PersonalPage isLandingPage />
    </PersonalProvider>
  )
}
