import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { trackRecorder } from '#/analytics/context/trackRecorder'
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

/** The query of links that count as shared. Without a description it is the last click in the share sheet. */
export async function buildShareQuery(
  { type = '', shareOrigin = '' }: Pick<ShareInfo, 'type' | 'shareOrigin'> = trackRecorder.shareInfo,
  extra: Record<string, string> = {},
): Promise<string> {
  const token = await createShareToken({ type, shareOrigin })
  return new URLSearchParams({ source: 'share', share_token: token, ...extra }).toString()
}

/** The link behind the code on a picture's poster. */
export async function buildImageLink(imageId: Id | ShortId = ''): Promise<string> {
  const query = await buildShareQuery()
  return `${window.location.origin}${localizePath(path`/i/${imageId}`)}?${query}`
}
