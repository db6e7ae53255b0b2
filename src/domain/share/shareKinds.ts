import { dataOf } from '#/foundation/api/dataOf'
import { path } from '#/foundation/api/path'
import { postApi } from '#/foundation/api/postApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { resultApi } from '#/foundation/api/resultApi'
import type { ShareKind, ShareOptions } from './shareRecords'

interface ShareKindRules {
  /** Where the link leads; else to the present page. */
  path?: (options: ShareOptions) => string
  /** The result whose marked copy is shared when it is a video. */
  videoId?: (options: ShareOptions) => Id | undefined
  /** Names what is counted once a day. */
  flag: (options: ShareOptions) => string
  count?: (options: ShareOptions) => Promise<void> | undefined
}

/** A refused count is none. */
const expectDone = (reply: Reply) => reply.then(dataOf).then(() => {})

export const shareKinds: Record<ShareKind, ShareKindRules> = {
  post: {
    path: ({ postId = '' }) => path`/post/${postId}`,
    videoId: ({ longId }) => longId,
    flag: ({ postId }) => `Post_Share_${postId}`,
    count: ({ longId, userId }) =>
      longId && userId ? expectDone(postApi.postShare(longId, { userId })) : undefined,
  },
  topic: {
    path: ({ topicId = '' }) => path`/tag/${topicId}`,
    flag: ({ topicId }) => `Topic_Share_${topicId}`,
  },
  image: {
    path: ({ imageId = '' }) => path`/i/${imageId}`,
    videoId: ({ longId }) => longId,
    flag: ({ imageId }) => `Gallery_Share_${imageId}`,
    count: ({ longId }) => (longId ? expectDone(resultApi.countShare(longId)) : undefined),
  },
  app: {
    path: ({ id = '' }) => path`/${id}`,
    videoId: ({ imageId }) => imageId,
    flag: ({ id }) => `CopyLink_${id}`,
    count: ({ longId }) =>
      longId ? expectDone(publicationApi.postPublicationShare(longId, { addition: true })) : undefined,
  },
  profile: {
    // The open part may be one that nobody but the owner sees.
    path: ({ userId = '' }) => path`/user/${userId}`,
    flag: ({ userId }) => `CopyLink_${userId}`,
  },
  invitation: { flag: ({ userId }) => `CopyLink_${userId}` },
  faceswap: {
    videoId: ({ faceSwapId }) => faceSwapId,
    flag: ({ faceSwapId }) => `faceSwap_Share_${faceSwapId}`,
  },
}
