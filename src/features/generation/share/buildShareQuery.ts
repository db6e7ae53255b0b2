import { useBehaviorStore } from '#/account/useBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { ShareInfoCodec } from '#/analytics/ShareInfoCodec'
import { trackRecorder } from '#/analytics/trackRecorder'

type Description = { type?: string; shareOrigin?: string }

/**
 * The query of links that say who shared what. Without a description it is the last click in the share sheet.
 * Everybody with the link can read the token: nothing secret goes into it, and a guest's device id is their key.
 */
export async function buildShareQuery(
  { type = '', shareOrigin = '' }: Description = trackRecorder.shareInfo,
  extra: Record<string, string> = {},
): Promise<string> {
  const { invitationCode = '', userId = '' } = useUserStore.getState().userState
  const { aeoGroupingId } = useBehaviorStore.getState()
  const token = await ShareInfoCodec.encrypt({
    invite_code: invitationCode,
    user_id: userId,
    type,
    shareOrigin,
    ...(aeoGroupingId && { aeoGroupingId }),
  })
  return new URLSearchParams({ source: 'share', share_token: token, ...extra }).toString()
}
