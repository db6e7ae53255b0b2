import { useUserStore } from '#/account/useUserStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { isFollowed } from '#/domain/people/follow/FollowRelation'
import { pressFollow } from '#/domain/people/follow/pressFollow'
import { usePerson } from '#/domain/people/livePeople'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'

/** What a tap on "follow" does beside the maker of an app. Nothing where there is no such button. */
export function useFollowCreator({ user, resource }: Publication): (() => void) | undefined {
  const ownId = useUserStore(state => state.userState.userId)
  const isLoading = useSessionStore(state => state.isLoading)
  const creator = usePerson(user)
  if (isLoading || !creator || creator.forbiddenFollow || creator.userId === ownId) return undefined
  if (isFollowed(creator.followType)) return undefined
  return () => pressFollow(creator, { from: 'app_detail', traceInfo: getTraceInfo(resource.id) })
}
