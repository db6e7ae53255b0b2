/*
 * Gathers the data for sharing a generated picture as a poster, including the link printed for its
 * viewers. It is asynchronous because the link's query comes from the share service; if that
 * request fails, the caller gets the rejection and no partial description.
 */
import { getAbilityName } from '#/features/generation/model/abilityName'
import type { PostImage } from '#/features/generation/model/postResources'
import { getPosterScale } from '#/features/generation/model/resultSize'
import { shareService } from '#/features/generation/share/shareService'
import { isEmojiComposite } from '#/features/generation/share/watermarkParams'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { appImageUrl } from '#/foundation/util/assetUrls'

/** What a poster of a picture shows, with the link that leads back to it. */
export async function describeImageShare(image: PostImage) {
  // An empty short id also falls back to the long one. The long id is passed on separately below,
  // so both remain known.
  const imageId = image.shortId || image.id
  // Encoding keeps a slash or question mark in an id from changing the route: "a/b" becomes
  // "a%2Fb".
  const path = localizePath(`/i/${encodeURIComponent(imageId ?? '')}`)
  return {
    shareWay: 'poster',
    shareOrigin: 'history',
    imageId,
    longId: image.id,
    appId: image.appId,
    imageSrc: appImageUrl(image.appId, image.appVersionId, image.image),
    scale: getPosterScale(image.creationInfo),
    userId: image.user?.userId,
    shareUrl: `${window.location.origin}${path}?${await shareService.invitation()}`,
    isCoverImage: image.isCoverImage,
    withoutWatermark: isEmojiComposite(image),
    ability_name: getAbilityName(image),
    user_scene: userSceneName(image),
    shortId: image.appInfo?.shortId,
  }
}
