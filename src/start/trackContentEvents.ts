/*
 * Turns three kinds of content event into analytics reports. Likes of posts and changes of follows
 * go straight to the tracker, while likes of apps pass through trackLike together with their
 * isSearch flag. A like is sent as state 1 and its withdrawal as -1.
 */
import { trackLike } from '#/analytics/actionReports'
import { tracker } from '#/analytics/tracker'
import type { FollowType } from '#/foundation/api/records/people'
import { type UserScene, userSceneNames } from '#/foundation/api/userSceneApi'
import { contentEvents } from '#/foundation/events/contentEvents'

/**
 * An app like whose ability_name equals this is marked with is_ai_video 1; for others the field
 * stays undefined, not 0.
 */
const VIDEO_TOOL = 'GENERATE_VIDEO'
const FOLLOWING: FollowType = 20
const FRIENDS: FollowType = 30

/** Reports likes and follows, wherever on the phone they were given. */
export function trackContentEvents(): void {
  contentEvents.on('postLiked', ({ postId, isLiked, place, location, trace_info, is_ai_video }) =>
    tracker.action.like({
      ...place,
      post_id: postId,
      location,
      type: 'post',
      state: isLiked ? 1 : -1,
      trace_info,
      is_ai_video,
    }),
  )
  contentEvents.on('appLiked', like => {
    const { appResourceId, isLiked, place, trace_info, ability_name, user_scene, isSearch } = like
    // The scene is looked up by its number, and one without a name is reported as it came.
    trackLike(
      {
        ...place,
        app_id: appResourceId,
        type: 'app',
        state: isLiked ? 1 : -1,
        trace_info,
        is_ai_video: ability_name === VIDEO_TOOL ? 1 : undefined,
        ability_name,
        user_scene: userSceneNames[Number(user_scene) as UserScene] ?? user_scene,
      },
      isSearch,
    )
  })
  contentEvents.on('followChanged', ({ followId, followType, from = '', traceInfo }) => {
    // Any follow type other than 20 and 30 counts as an unfollow. Of those two, 30 reports
    // is_followed_me as true and 20 as false.
    if (followType !== FRIENDS && followType !== FOLLOWING) {
      tracker.action.unfollow_user_confirm_click({ follow_user_id: followId, location: from })
      return
    }
    tracker.action.follow_user_click({
      follow_user_id: followId,
      is_followed_me: followType === FRIENDS,
      location: from,
      trace_info: traceInfo,
    })
  })
}
