import { appOfResult } from '#/domain/apps/model/appOfResult'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import type { Result } from '#/domain/runs/model/readResult'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import type { ShareOptions } from '#/domain/share/shareRecords'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** What a poster shows of a picture, and where its code leads. */
export const describePoster = (image: Result) => ({
  imageId: image.shortId || image.plain.id,
  longId: image.id,
  imageSrc: image.url,
  scale: getPosterScale(image),
  userId: image.user?.userId,
  isCoverImage: image.isCoverImage,
})

/** What is shared of a picture, whoever made it and with whatever. */
export const describeImageShare = (image: Result): ShareOptions => ({
  ...describePoster(image),
  shareWay: 'poster',
  shareOrigin: 'history',
  appId: image.appId,
  madeWith: appOfResult(image),
  withoutWatermark: isEmojiComposite(image),
  ability_name: getResultAbility(image),
  user_scene: userSceneName(image),
  shortId: image.appInfo?.shortId ?? '',
})
