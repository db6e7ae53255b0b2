import { followApi } from '#/foundation/api/followApi'
import type { Id } from '#/foundation/api/records/common'
import type { FollowType } from '#/foundation/api/records/people'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { watchUser } from '#/foundation/state/currentUser'
import { optimistic } from '#/foundation/state/optimistic'
import { Toast } from '#/foundation/util/Toast'
import { isFollowed, relationAfter } from './FollowRelation'

const FOLLOWING_TOO_MANY = 500002
const TOAST_MS = 1000

export interface FollowTarget {
  userId: Id
  followType?: FollowType
  /** Where the change is made, as events name it. */
  from: 'search_user_result' | 'follow_list' | 'profile' | 'post_detail' | 'app_detail'
  /** The recommendation that led to the person. */
  traceInfo?: string
  /** Puts a relation on the screen; the old one comes back when the server refuses. */
  show?: (relation: FollowType) => void
}

/** Follows somebody, or ceases to. All screens that show the person learn of it by the event. */
export function changeFollow(target: FollowTarget, follows: boolean): Promise<boolean> {
  const { userId, followType = 0, show = () => {} } = target
  return optimistic<FollowType>({
    key: `follow-${userId}`,
    from: followType,
    to: relationAfter(followType, follows),
    show,
    send: relation => sendFollow(target, isFollowed(relation)),
  })
}

async function sendFollow({ userId, from, traceInfo }: FollowTarget, addition: boolean) {
  const isSameUser = watchUser()
  const reply = await followApi.changeFollow({ userId, addition })
  if (reply.code === FOLLOWING_TOO_MANY) return { ...reply, msg: i18n.get('Follow_Toast_Text') }
  if (reply.code !== 0 || !isSameUser()) return reply
  if (addition) Toast.success(i18n.get('Follow_Success_Text'), TOAST_MS)
  contentEvents.emit('followChanged', {
    followId: userId,
    followType: reply.data.relationType,
    from,
    traceInfo,
  })
  return reply
}
