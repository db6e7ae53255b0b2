import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { getTraceInfo } from '#/analytics/loggingContext'
import { followApi } from '#/foundation/api/followApi'
import type { Author, Publication } from '#/foundation/api/records'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'

const FOLLOWING_TOO_MANY = 500002
/** The user follows the author, or both follow each other. */
const FOLLOWED = ['20', '30']

export const isFollowButtonHidden = ({ userId, followType, forbiddenFollow }: Author, ownId?: string) =>
  forbiddenFollow === true || userId === ownId || FOLLOWED.includes(String(followType))

export function followAppCreator({ user: { userId }, resource }: Publication): void {
  requireLogin('follow_button_click', () => {
    if (!useUserStore.getState().getIsMyself(userId)) void follow(userId, getTraceInfo(resource.id))
  })
}

async function follow(userId: string, traceInfo: string) {
  const isSameUser = watchUser()
  const reply = await followApi.changeFollow({ userId, addition: true }).catch((error: unknown) => {
    Toast.error(errorText(error))
  })
  if (!reply || !isSameUser()) return
  if (reply.code !== 0) {
    Toast.error(reply.code === FOLLOWING_TOO_MANY ? i18n.get('Follow_Toast_Text') : errorText(reply))
    return
  }
  const { relationType: followType } = reply.data
  contentEvents.emitFollowChange({ followId: userId, followType, from: 'app_detail', traceInfo })
}
