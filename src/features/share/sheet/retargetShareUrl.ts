/*
 * Replaces the token in a share text with one made for the target app, so that the token carries
 * the platform. A text without a token comes back unchanged, and none is requested.
 */
import { createShareToken } from '#/domain/share/shareLinks'
import type { ShareDetail, ShareKind } from '#/domain/share/shareRecords'

/**
 * The match ends at & or white space, so later parameters and lines of the text survive.
 */
const TOKEN = /share_token=[^&\s]+/

type TokenFields = Parameters<typeof createShareToken>[0]

/**
 * The Record type makes the compiler ask for an entry whenever ShareKind grows.
 */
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
  const { shareUrl, type, shareOrigin = '' } = detail
  if (!TOKEN.test(shareUrl)) return shareUrl
  const token = await createShareToken({ type, shareOrigin, platform, ...FIELDS[type](detail) })
  return shareUrl.replace(TOKEN, `share_token=${token}`)
}
