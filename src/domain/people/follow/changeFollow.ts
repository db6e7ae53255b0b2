import { followApi } from '#/foundation/api/followApi'
import type { FollowType } from '#/foundation/api/records/people'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { type LivePerson, livePeople } from '../livePeople'
import { isFollowed, relationAfter } from './FollowRelation'

const FOLLOWING_TOO_MANY = 500002
const TOAST_MS = 1000

export interface FollowOptions {
  /** Where the change is made, as events name it. */
  from: 'search_user_result' | 'follow_list' | 'profile' | 'post_detail' | 'app_detail'
  /** The recommendation that led to the person. */
  traceInfo?: string
}

/** Follows somebody, or ceases to: at once on every screen, and then on the server. Answers whether it took. */
export async function changeFollow(
  person: LivePerson,
  follows: boolean,
  options: FollowOptions,
): Promise<boolean> {
  const { userId } = person
  let relation: FollowType | undefined
  const wanted = relationAfter(livePeople.read(person).followType, follows)
  const isAccepted = await livePeople.change(person, 'followType', wanted, async followType => {
    const reply = await sendFollow(userId, isFollowed(followType), options)
    if (reply.code === 0) relation = reply.data.relationType
    return reply
  })
  // The other one may have begun to follow meanwhile.
  if (isAccepted && relation !== undefined) livePeople.set(userId, { followType: relation })
  return isAccepted
}

async function sendFollow(userId: LivePerson['userId'], addition: boolean, options: FollowOptions) {
  const isSameUser = watchUser()
  const reply = await followApi.changeFollow({ userId, addition })
  if (reply.code === FOLLOWING_TOO_MANY) return { ...reply, msg: i18n.get('Follow_Toast_Text') }
  if (reply.code !== 0 || !isSameUser()) return reply
  if (addition) Toast.success(i18n.get('Follow_Success_Text'), TOAST_MS)
  contentEvents.emit('followChanged', { followId: userId, followType: reply.data.relationType, ...options })
  return reply
}
