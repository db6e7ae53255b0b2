/*
 * Loads the avatar list and stores it. If the user changes meanwhile or the request throws, the
 * result is empty and the store stays as it was.
 */
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { digitalAvatarApi } from './digitalAvatarApi'
import type { DigitalAvatar } from './records/files'
import { serviceHooks } from './serviceHooks'

/** Brings the user's avatars up to date in the user store. */
export async function loadDigitalAvatars(): Promise<DigitalAvatar[]> {
  // Must start before the request, or a switch during it would go unnoticed.
  const isSameUser = watchUser()
  try {
    const { data } = await digitalAvatarApi.listDigitalAvatars()
    if (!isSameUser()) return []
    const avatars = data?.list ?? []
    serviceHooks.storeDigitalAvatars(avatars)
    return avatars
  } catch (error) {
    logger.error(LogCategory.PERSONAL, '获取数字分身失败', error)
    return []
  }
}
