/*
 * Turns the details of a share into the flat fields that share events carry. describeShare fills
 * in what concerns the shared thing and the user, and describeOrigin adds the app, from the best
 * source at hand: full app data, then a post, then loose ids.
 */
import { useUserStore } from '#/account/useUserStore'
import { tagContext } from '#/analytics/loggingContext'
import { getAbilityName } from '#/features/generation/model/abilityName'
import { describeTask } from '#/features/generation/share/reportShare'
import type { ShareDetail } from '#/features/generation/share/shareRecords'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** What was made with which app, as events tell it. */
function describeOrigin({ appData, postId, appId, traceId, shortId, user_scene, ability_name }: ShareDetail) {
  if (appData) {
    const { shortId: short_id } = appData.resource
    return {
      app_id: short_id || appData.id,
      short_id,
      user_scene: userSceneName(appData),
      ability_name: getAbilityName(appData),
    }
  }
  // A post without an appId reports an empty string. Without a traceId nothing is spread in, so
  // the task's fields are simply absent.
  if (postId) return { app_id: appId ?? '', ...(traceId && describeTask(traceId)) }
  return { app_id: shortId, short_id: shortId, user_scene, ability_name }
}

/** What all events of the share sheet say about what is shared. */
export function describeShare(detail: ShareDetail) {
  const { type, imageSrc, shareOrigin = '', userId, imageId, longId, postId, topicId } = detail
  // An image whose source ends in .mp4 is reported as 'video'. The test reads the very end, so
  // 'a.mp4?x=1' stays 'image'.
  return {
    share_type: type === 'image' && imageSrc?.endsWith('.mp4') ? 'video' : type,
    shareOrigin,
    creator: useUserStore.getState().getIsMyself(userId) ? 'myself' : 'others',
    image_id: (type === 'image' && longId) || imageId,
    post_id: postId,
    topic_id: topicId,
    tag_id: tagContext().labelId,
    is_download: detail.downloadTrigger ?? shareOrigin === 'download_trigger',
    ...describeOrigin(detail),
  }
}
