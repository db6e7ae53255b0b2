/*
 * Fetches the avatars into the user store and hands them back. No avatars, a failure and a changed
 * user all give an empty list.
 */
import { digitalAvatarApi } from '#/foundation/api/digitalAvatarApi'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { useUserStore } from './useUserStore'

/** Brings the user's avatars up to date in the user store. */
export async function loadDigitalAvatars(): Promise<DigitalAvatar[]> {
  // Taken before the request, to remember whose avatars are asked for.
  const isSameUser = watchUser()
  try {
    const { data } = await digitalAvatarApi.listDigitalAvatars()
    if (!isSameUser()) return []
    const digitalAvatars = data?.list ?? []
    useUserStore.setState({ digitalAvatars })
    return digitalAvatars
  } catch (error) {
    logger.error(LogCategory.PERSONAL, 'the avatars could not be read', error)
    // The avatars already in the store stay as they were.
    return []
  }
}
