/*
 * Assembles the properties recorded for an app_visit event from what the caller passed and from
 * ambient state: the tag context, the track recorder, the platform and values kept in storage. The
 * exported function builds one object, and the small helpers each return a group of keys that is
 * spread into it. Spread order matters, because a later key overwrites an earlier one of the same
 * name.
 */
import {
  getTraceInfo,
  objectTypeOf,
  recommendationProps,
  tagContext,
  trackingCurrentTab,
} from '#/analytics/context/loggingContext'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import { platform } from '#/foundation/platform/platform'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { LoggerEvents } from './LoggerEvents'

/** Pages whose apps are opened as themselves; from all others they were recommended. */
const MAIN_PAGE = /(app|image|collection|\/)$/

/**
 * A key that was never stored reads as '' here, so the record does not carry null.
 */
const stored = (key: string) => localStorage.getItem(key) ?? ''

/**
 * Off the phone all three are the fixed word 'web'. On the phone the three keys are picked by
 * name, so other members of the source stay out of the record.
 */
function locations(): EventProperties {
  if (!platform.isPhone) return { location1: 'web', location2: 'web', location: 'web' }
  const { location1, location2, location } = trackRecorder.source
  return { location1, location2, location }
}

/**
 * Search values are read from storage only for visits that came from a search result; an origin
 * that matches neither case adds no keys.
 */
function originProperties(origin: string, galleryId = ''): EventProperties {
  if (origin === 'appgallery') return { gallery_id: galleryId }
  if (origin !== 'search_result') return {}
  return {
    search_content: stored(STORAGE_KEYS.SEARCH_KEYWORD),
    search_method: stored(STORAGE_KEYS.SEARCH_METHOD),
  }
}

/**
 * With pageBelow '/app' click_object is 'main', with '/app/123' it is 'recommend', and so it is
 * when pageBelow is missing, since '' does not match the pattern.
 */
export function appVisitProperties(data: LoggerEvents['app_visit']): EventProperties {
  const { app_id = '', hasVideo, appCategory, sort, pageBelow = '' } = data
  // An empty stored origin also becomes 'none', because || is used and not ??.
  const origin = encryptedLocalStorage.getItem<string>(STORAGE_KEYS.ORIGIN) || 'none'
  const { labelId, labelName } = tagContext()
  // Spreading a falsy value adds nothing, so first_view appears only together with sort.
  return {
    current_tab: trackingCurrentTab(),
    app_id,
    short_id: data.short_id ?? '',
    pub_id: data.pub_id ?? '',
    image_id: data.image_id ?? '',
    origin,
    ...locations(),
    enter_point: trackRecorder.latestRun.generatePlace ?? 'detail',
    click_object: MAIN_PAGE.test(pageBelow) ? 'main' : 'recommend',
    object_type: objectTypeOf({ isVideo: hasVideo, appCategory }),
    tag_name: data.tagName || labelName,
    tag_id: data.tagId || labelId,
    ability_name: data.ability_name ?? '',
    user_scene: data.user_scene ?? '',
    is_slide_view: data.is_slide_view ?? false,
    ...(sort && { sort, first_view: data.firstView ?? false }),
    ...(data.is_video_gen && { type: 'GENERATE_VIDEO' }),
    ...originProperties(origin, data.gallery_id),
    trace_info: getTraceInfo(app_id),
    app_source: data.app_source ?? '',
    ...recommendationProps(app_id),
  }
}
