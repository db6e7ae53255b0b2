import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import type { UserId } from '#/foundation/api/records/common'
import type { UserBrief } from '#/foundation/api/records/people'
import { loadPage } from '#/navigation/history/historySync'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'
import { isTabOpen, type ProfileTabPath, parseProfileAddress } from '../model/profileAddress'
import { PersonalProvider } from '../store/usePersonalStore'
import { PersonalPage } from './PersonalPage'

export interface PersonalPopupProps {
  /** Whose profile it is. */
  user?: UserBrief
  tab?: ProfileTabPath
  /** The address that was entered says both. */
  userId?: UserId
  '*'?: string
  /** How a wide window filters the apps, as the address says it. */
  state?: string
  sortType?: string
  keyword?: string
}

function readEntrance({ user, tab, userId: id, '*': end }: PersonalPopupProps) {
  const address = id ? parseProfileAddress(`/user/${id}/${end ?? ''}`) : undefined
  const userId = user?.userId ?? address?.userId
  const isOwn = useUserStore.getState().getIsMyself(userId)
  return {
    userId,
    tab: tab ?? address?.tab,
    isForbidden: !user && address !== undefined && !isTabOpen(address.tab, !isOwn),
  }
}

/** Somebody's profile, over other screens or as a page of its own. */
export function PersonalPopup(props: PersonalPopupProps) {
  const { user } = props
  const [{ userId, tab, isForbidden }] = useState(() => readEntrance(props))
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
      init={{ isVisitor: userId !== viewerId, userIdParam: userId, currentUserInfo: user ?? {}, tab }}
    >
      <PersonalPage isLandingPage />
    </PersonalProvider>
  )
}
