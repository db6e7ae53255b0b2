/*
 * Builds the analytics record of a share click from the kind of thing shared and the options of
 * the share. The fields common to the kinds are set in one function, and a table adds those of the
 * kind. Some facts come from the options, others from the current place, the current tag or the
 * noted context of a task, so the moment of the call decides what is recorded.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { currentLocations } from '#/analytics/context/trackRecorder'
import type { ActionEvents } from '#/analytics/events/ActionEvents'
import { VIDEO_ABILITY } from '#/domain/apps/model/abilityName'
import type { ShareKind, ShareOptions } from './shareRecords'

export type ShareClick = ActionEvents['share_button_click']
/**
 * The origin is left out because describeShareClick fills it in for each kind.
 */
type ShareEvent = Omit<ShareClick, 'shareOrigin'>

/** To be called when the user presses: by the time a share is counted, they may be elsewhere. */
export function describeShareClick(kind: ShareKind, options: ShareOptions): ShareClick {
  const { location1, location2 } = currentLocations()
  // A missing place is omitted, not sent empty: with only location1 known, the record has no
  // location2 key.
  return {
    shareOrigin: options.shareOrigin ?? '',
    ...(location1 && { location1 }),
    ...(location2 && { location2 }),
    ...DESCRIPTIONS[kind](options),
  }
}

/**
 * The Record type makes the compiler ask for an entry when a new kind is added.
 */
const DESCRIPTIONS: Record<ShareKind, (options: ShareOptions) => ShareEvent> = {
  // Task facts and tag are added only for a post with a traceId.
  post: ({ longId, traceId, rec_trace = '', is_ai_video }) => ({
    share_type: 'post',
    post_id: longId,
    trace_info: rec_trace,
    is_ai_video,
    ...(traceId && { ...describeTask(traceId), tag_id: tagContext().labelId }),
  }),
  topic: ({ longId }) => ({ share_type: 'topic', topic_id: longId }),
  image: ({ longId, imageSrc, ability_name, user_scene = '', shortId = '', traceInfo }) => ({
    share_type: imageSrc?.endsWith('mp4') ? 'video' : 'image',
    image_id: longId,
    ability_name,
    user_scene,
    short_id: shortId,
    tag_id: tagContext().labelId,
    trace_info: traceInfo,
  }),
  app: ({ resId, ability_name, user_scene = '', short_id = '', entry_point = '', tagId, traceInfo }) => ({
    share_type: 'app',
    app_id: resId,
    is_ai_video: ability_name === VIDEO_ABILITY ? 1 : undefined,
    ability_name,
    user_scene,
    short_id,
    entry_point,
    tag_id: tagId ?? '',
    trace_info: traceInfo ?? '',
  }),
  profile: ({ userId = '' }) => ({ share_type: 'profile', share_user_id: userId }),
  invitation: ({ userId = '' }) => ({ share_type: 'invitation', share_user_id: userId }),
  faceswap: ({ faceSwapId, ability_name }) => ({
    share_type: 'faceswap',
    face_swap_id: faceSwapId,
    ability_name,
  }),
}

/** The task that made a picture, as it was noted when it began. */
export function describeTask(traceId: string) {
  // A fact that was not noted becomes an empty string.
  const { short_id = '', ability_name = '', user_scene = '' } = taskContexts.of(traceId)
  return { short_id, ability_name, user_scene }
}
