import { appOfResult } from '#/domain/apps/model/appOfResult'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import type { Result } from '#/domain/runs/model/readResult'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import type { ShareOptions } from '#/domain/share/shareRecords'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { appImageUrl } from '#/foundation/media/assetUrls'

/** What is shared of a picture, and what its poster shows. */
export function describeImageShare(image: Result): ShareOptions {
  return {
    shareWay: 'poster',
    shareOrigin: 'history',
    imageId: image.shortId || image.id,
    longId: image.id,
    appId: image.appId,
    madeWith: appOfResult(image),
    imageSrc: appImageUrl(image.appId, image.appVersionId, image.image),
    scale: getPosterScale(image.creationInfo),
    userId: image.user?.userId,
    isCoverImage: image.isCoverImage,
    withoutWatermark: isEmojiComposite(image),
    ability_name: getResultAbility(image),
    user_scene: userSceneName(image),
    shortId: image.appInfo?.shortId,
  }
}
