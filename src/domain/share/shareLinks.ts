import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { ShareInfoCodec } from '#/analytics/visitor/ShareInfoCodec'
import { path } from '#/foundation/api/path'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { localizePath } from '#/foundation/i18n/localeNavigation'

type ShareInfo = Parameters<typeof ShareInfoCodec.encrypt>[0]

/**
 * Says who shared what. Everybody with the link can read it: nothing secret goes into it, and the device id is the
 * key to a guest's account.
 */
export function createShareToken(info: ShareInfo): Promise<string> {
  const { invitationCode = '', userId = '' } = useUserStore.getState().userState
  const { aeoGroupingId } = useUserBehaviorStore.getState()
  return ShareInfoCodec.encrypt({
    invite_code: invitationCode,
    user_id: userId,
    ...info,
    ...(aeoGroupingId && { aeoGroupingId }),
  })
}

/** The query of links that count as shared. */
export async function buildShareQuery(
  { type = '', shareOrigin = '' }: Pick<ShareInfo, 'type' | 'shareOrigin'>,
  extra: Record<string, string> = {},
): Promise<string> {
  const token = await createShareToken({ type, shareOrigin })
  return new URLSearchParams({ source: 'share', share_token: token, ...extra }).toString()
}

/** The link behind the code on a picture's poster. */
export async function buildImageLink(imageId: Id | ShortId = '', shareOrigin = ''): Promise<string> {
  const query = await buildShareQuery({ type: 'image', shareOrigin })
  return `${window.location.origin}${localizePath(path`/i/${imageId}`)}?${query}`
}
