/*
 * Turns a share detail into analytics events for the sheet, the poster and presses on their
 * entries. The reporters start from describeShare, which merges in describeOrigin, and then adjust
 * app_id or drop fields for their own event. A press is also noted for a possible jump to another
 * app.
 */
import { useUserStore } from '#/account/useUserStore'
import { tagContext } from '#/analytics/context/loggingContext'
import { noteSharePress } from '#/analytics/pages/shareJump'
import { tracker } from '#/analytics/tracker'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { describeTask } from '#/domain/share/describeShareClick'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { userSceneName } from '#/foundation/api/userSceneApi'
import type { ShareEntryData } from './ShareEntry'

/** Which app made it, and how. */
function describeOrigin(detail: ShareDetail) {
  // With appData, everything is read from the app, and its short id is preferred over its id.
  const { appData, postId, appId, traceId, shortId, user_scene, ability_name } = detail
  if (appData) {
    const { shortId: short_id } = appData.resource
    return {
      app_id: short_id || appData.id,
      short_id,
      user_scene: userSceneName(appData),
      ability_name: getAbilityName(appData),
    }
  }
  const given = { app_id: shortId ?? '', short_id: shortId, user_scene, ability_name }
  // For a post, appId replaces the short id as app_id, and the fields of the task come last, so
  // they win over the given ones. An empty traceId spreads nothing.
  return postId ? { ...given, app_id: appId ?? '', ...(traceId && describeTask(traceId)) } : given
}

function describeShare(detail: ShareDetail) {
  // For image_id, a picture prefers longId: type 'image' with longId '77' and imageId '5' gives
  // '77', while a 'post' gives '5'.
  const { type, imageSrc, shareOrigin = '', userId, imageId, longId, postId, topicId } = detail
  return {
    share_type: type === 'image' && imageSrc?.endsWith('.mp4') ? 'video' : type,
    shareOrigin,
    creator: useUserStore.getState().getIsMyself(userId) ? 'myself' : 'others',
    image_id: ((type === 'image' && longId) || imageId) ?? '',
    post_id: postId ?? '',
    topic_id: topicId ?? '',
    tag_id: tagContext().labelId,
    is_download: shareOrigin === 'download_trigger',
    ...describeOrigin(detail),
  }
}

export function reportSheetShown(detail: ShareDetail): void {
  const { launchKey, result, appData, postId } = detail
  // A sheet opened with a launchKey sends no exposure event here.
  if (launchKey) return
  const facts = describeShare(detail)
  // With neither app nor post, the app id comes from the result, or is empty.
  const app_id = appData || postId ? facts.app_id : (result?.appId ?? '')
  tracker.exposure.share_popup_show({ ...facts, app_id })
}

export function reportPosterShown(detail: ShareDetail): void {
  // Takes four fields out of the facts, so the poster event does not carry them; it sends the
  // plain type instead of share_type.
  const { share_type, tag_id, is_download, short_id, ...facts } = describeShare(detail)
  const app_id = detail.appData ? facts.app_id : ''
  tracker.exposure.share_poster_popup_show({ ...facts, type: detail.type, app_id })
}

/** Reports a press in the sheet or on a poster. It may lead to another app. */
export function reportEntryClick(button_detail: string, data: ShareEntryData): void {
  const { launchKey, inPoster, type } = data
  // These clicks have an event of their own and return before noteSharePress. A press on a poster
  // goes on below, even with a launchKey.
  if (launchKey && !inPoster) {
    tracker.action.share_friends_popup_click({ source: launchKey, button_detail })
    return
  }
  const click = { ...describeShare(data), button_detail }
  if (inPoster) tracker.action.share_poster_click(click)
  else tracker.action.share_popup_click(click)
  const { shareOrigin, creator, app_id, image_id, post_id, topic_id } = click
  noteSharePress({
    ...{ type, shareOrigin, creator, button_detail, app_id, image_id, post_id, topic_id },
    is_poster: inPoster ? 'yes' : 'no',
  })
}
