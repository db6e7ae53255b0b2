import { ShareInfoCodec } from '#/analytics/ShareInfoCodec'
import type { ShareDetail, ShareKind } from '#/features/generation/share/shareRecords'

const TOKEN = 'share_token='

type TokenFields = Parameters<typeof ShareInfoCodec.encrypt>[0]

const FIELDS: Record<ShareKind, (detail: ShareDetail) => TokenFields> = {
  post: ({ longId, appId }) => ({ post_id: longId, app_id: appId }),
  image: ({ imageId, appId }) => ({ image_id: imageId, app_id: appId }),
  topic: ({ topicId }) => ({ topic_id: topicId }),
  app: ({ appData }) => ({ app_id: appData?.id }),
  profile: ({ userId }) => ({ profile: userId }),
  faceswap: ({ faceSwapId }) => ({ faceswap_id: faceSwapId }),
  invitation: () => ({ invitation: 'invitation' }),
}

/** The share text with a token of its own for the app that it goes to. */
export async function retargetShareUrl(detail: ShareDetail, platform: string): Promise<string> {
  const { shareUrl, type } = detail
  const start = shareUrl.indexOf(TOKEN) + TOKEN.length
  const token = start < TOKEN.length ? '' : shareUrl.slice(start).split('&')[0]
  if (!token) return shareUrl
  // Links of earlier versions carried the device id, which opens a guest's account.
  const { device_id, ...info } = await ShareInfoCodec.decrypt(token)
  const newToken = await ShareInfoCodec.encrypt({ ...info, platform, ...FIELDS[type](detail) })
  return shareUrl.slice(0, start) + newToken + shareUrl.slice(start + token.length)
}
