/*
 * Lists the questions put to the server about a user's behaviour, and reads the scene back out of
 * an answer. Rows are recognised by the text of their expression, so a query and the code that
 * reads its row must change together.
 */
import type { BehaviorQuery, BehaviorRow } from '#/foundation/api/records/people'

const BUSINESS_TYPE = 'ORVO'

/** The scenes of the "is_read" event, in the order in which they are asked for. */
const READ_SCENES = [
  'like_botton_bubble',
  'like_tabbar_point',
  'likes_guide_bubble',
  'like_guide_bubble',
  'gen_video_new',
  'creator_onboarding_popup_show',
  'cutout_new',
  'gen_video_guide',
  'generate_button_click',
  'skip_button_click',
  'taskview_guide_bubble',
  'fewer_than_three',
  'chatbot_message_exposure',
  'app_commend',
  'app_commend_popup',
] as const

/**
 * Derived from the list, so a scene added there is asked for and known to the type at once.
 */
export type ReadScene = (typeof READ_SCENES)[number]

/**
 * Used both to ask and to find the row again in isRemixNews.
 */
export const CREATOR_NOTICE_SEEN = '1 == click_behaviour'
const CREATOR_NOTICE_CLOSED = '2 == click_behaviour'

/**
 * Without properties the query carries an empty object, not a missing one.
 */
function count(action: string, properties: BehaviorQuery['properties'] = {}): BehaviorQuery {
  return { businessType: BUSINESS_TYPE, theme: 'behaviour', action, properties }
}

/**
 * Unlike count, this sends no business type.
 */
function countPublishNotices(object: 'app' | 'image'): BehaviorQuery {
  return { theme: 'behaviour', action: 'publish_popup_click', properties: { checkbox_status: 1, object } }
}

/** App publications by filter level, and in all. */
export const LEVEL_QUERIES: BehaviorQuery[] = [
  count('app_publish_success', { expr: '3 == filter_level' }),
  count('app_publish_success', { expr: '2 == filter_level' }),
  count('app_publish_success', { expr: '1 == filter_level' }),
  count('app_publish_success'),
]

/**
 * The level queries are included, so this one list also brings the publication counts.
 */
export const BEHAVIOR_QUERIES: BehaviorQuery[] = [
  countPublishNotices('app'),
  countPublishNotices('image'),
  {
    businessType: BUSINESS_TYPE,
    theme: 'commercial',
    action: 'pricing_popup',
    properties: { expr: "!'pricing_free_page'.equals(pricing_plan_type)" },
  },
  count('register'),
  count('new_feature_confirm', { origin: 'build_upgrade_modal' }),
  count('remix_guide_close_click'),
  count('remix_guide_start_click'),
  count('remix_guide_notnow_click'),
  count('generate_success'),
  count('generate_button_click'),
  count('creator_announcement_click', { expr: CREATOR_NOTICE_SEEN }),
  count('creator_announcement_click', { expr: CREATOR_NOTICE_CLOSED }),
  count('video_guide_dismissed'),
  count('like', { expr: "1 == state && 'app'.equals(type)" }),
  ...READ_SCENES.map(scene => count('is_read', { expr: `'${scene}'.equals(scene)` })),
  ...LEVEL_QUERIES,
]

/**
 * Mirrors the expression built for READ_SCENES above: "'cutout_new'.equals(scene)" yields
 * cutout_new.
 */
const READ_EXPRESSION = /^'(.+)'\.equals\(scene\)$/

export function readSceneOf({ properties }: BehaviorRow): ReadScene | undefined {
  // The cast checks nothing: a name outside the list passes through, so callers must allow for a
  // failed lookup. A missing expression matches nothing and gives undefined.
  return READ_EXPRESSION.exec(String(properties.expr))?.[1] as ReadScene | undefined
}
