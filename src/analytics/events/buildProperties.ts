/*
 * Turns what a caller passes for an event into the properties to record, by looking up a builder
 * under the event's name and falling back to a copy of the data. Builders mix that data with the
 * tracking context, browser storage and the current address. Several also write: they save trace
 * information, reset the user location, store the current tab or create a generate id. Call
 * buildProperties once for each event, because a second call repeats these writes and may read
 * what the first one changed.
 */
import {
  dataWareHouse,
  getTraceInfo,
  saveTraceInfoList,
  tagContext,
  trackingCurrentTab,
  updateLogging,
} from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import { platform } from '#/foundation/platform/platform'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { appVisitProperties } from './appVisitProperties'
import { generateClickProperties } from './generateClickProperties'
import type { LoggerEventName, LoggerEvents } from './LoggerEvents'

/**
 * Ties each builder to the data type of its own event. The members are optional, so an event
 * without an entry is legal and falls through to the plain copy.
 */
type Builders = {
  [Name in LoggerEventName]?: (data: LoggerEvents[Name]) => EventProperties | Promise<EventProperties>
}

/** Who uploads a picture: for an app that is being made, or for a run. */
const typeOfUser = () => (/build|remix/.test(window.location.pathname) ? 'creator' : 'consumer')

/** The members that hold something. */
function filled(values: EventProperties): EventProperties {
  // Drops false, 0 and '' as well as null and undefined, so { origin: '', app_id: 'a1' } becomes {
  // app_id: 'a1' }. Do not use it for a property whose false or 0 must be recorded.
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value))
}

/**
 * The tag keys hold whatever the context has, without the 'none' that some builders put in its
 * place.
 */
function tagProperties(): EventProperties {
  const { labelId, labelName } = tagContext()
  return { tag_id: labelId, tag_name: labelName }
}

/**
 * Shared by all exposure events. The list goes into the record as the caller's own array, not as a
 * copy.
 */
const exposures = ({ arrList }: { arrList: object[] }) => ({ ...tagProperties(), exposureList: arrList })

/**
 * Anything other than 'app' is treated as a picture, whose id is recorded under both image_id and
 * pic_id.
 */
function unpublished({ object, appid, app_id, picId }: LoggerEvents['unpublish_click']): EventProperties {
  return object === 'app' ? { appid, app_id, object } : { image_id: picId, pic_id: picId, object }
}

/**
 * A profile share passes on everything the caller gave. For other shares picid decides the type
 * and collectionId decides, independently, whether collection or app keys follow: picid 'p1' with
 * collectionId 'c1' gives type 'image' and collection_id 'c1', without app_id or trace_info.
 */
function shared(data: LoggerEvents['share_button_click']): EventProperties {
  const current_tab = trackingCurrentTab()
  if (data.type === 'profile') return { ...data, current_tab }
  const { picid, imageLongId, collectionId, appid, appLongId, app_id, object, objectName, is_ai_video } = data
  return {
    ...(picid
      ? { type: 'image', picid, image_id: imageLongId, image_long_id: imageLongId }
      : { type: 'app' }),
    ...(collectionId
      ? { collection_id: collectionId }
      : {
          appid: appid ?? '',
          app_long_id: appLongId ?? '',
          app_id: app_id ?? '',
          trace_info: getTraceInfo(app_id),
        }),
    current_tab,
    object,
    object_name: objectName,
    ...filled({ is_ai_video }),
  }
}

/** What the records of these events carry. All others carry what their caller gives. */
const BUILDERS: Builders = {
  // Rare, and it needs much that the first screen does not.
  register: async data => (await import('./registerProperties')).registerProperties(data),
  // Written after the spread, so the tracked location wins over one in the data.
  autologin: data => ({ ...data, location: dataWareHouse.location }),
  // Empty labels are recorded as 'none', unlike in tagProperties, which leaves them as they are.
  registration_pop_up: ({ isregister }) => {
    const { labelId, labelName } = tagContext()
    return {
      isregister,
      location: dataWareHouse.location,
      tag_name: labelName || 'none',
      tag_id: labelId || 'none',
    }
  },
  // Here the data is spread last, so a traceId or preUrl from the caller replaces the one read
  // from the browser.
  userpath: data => ({
    traceId: localStorage.getItem(STORAGE_KEYS.TRACE_ID) ?? '',
    preUrl: document.referrer,
    ...data,
  }),
  addtodesktop_load_success: ({ isFirstTime }) => ({ is_first_time: isFirstTime }),
  addtodesktop_download_popup: ({ clickObject }) => ({ click_object: clickObject }),
  preference_selection_start: ({ preferenceNames, preferenceIds }) => ({
    preference_names: preferenceNames,
    preference_ids: preferenceIds,
  }),

  generate_button_click: generateClickProperties,
  // The one id is recorded under two names; origin and app_id are left out altogether when empty.
  optimize: ({ imgId, origin, app_id }) => ({
    image_id: imgId,
    pictureid: imgId,
    ...filled({ origin, app_id }),
  }),
  optimize_success: ({ imgId, sourceId }) => ({ pictureid: imgId, image_id: imgId, sourceId }),
  image_publish: ({ pictureid, origin, app_id }) => ({
    image_id: pictureid,
    pictureid,
    ...filled({ origin, app_id }),
  }),
  // An empty origin falls back to the tracked one. A missing app_id stays in the record as '',
  // while is_ai_video disappears unless it is truthy.
  image_download: ({ pic_id, origin, app_id, is_ai_video }) => ({
    image_id: pic_id,
    pic_id,
    origin: origin || dataWareHouse.origin,
    app_id: app_id ?? '',
    ...filled({ is_ai_video }),
  }),
  // Trace information from the caller wins, and the lookup by app id runs only when it is missing
  // or empty. Comparing search with true turns undefined into false for searchProps.
  image_upload_click: ({ appId = '', trace_info, user_scene, ability_name, search }) => ({
    product_name: platform.productPath(),
    app_id: appId,
    user_type: typeOfUser(),
    trace_info: trace_info || getTraceInfo(appId),
    user_scene: user_scene ?? '',
    ability_name: ability_name ?? '',
    ...searchProps(search === true),
  }),
  image_upload_front: ({ appId, filePath, failureReason }) => ({
    product_name: platform.productPath(),
    app_id: appId,
    user_type: typeOfUser(),
    file_path: filePath,
    failure_reason: failureReason,
    trace_info: getTraceInfo(appId),
  }),
  big_image: ({ imageId, appId, origin }) => ({ image_id: imageId, app_id: appId, origin }),
  // The members after the spread replace those of the same name in the data; searchword is 'none'
  // when no keyword is stored.
  pic_visit: data => ({
    ...data,
    origin: data.origin,
    current_tab: dataWareHouse.origin,
    searchword: localStorage.getItem(STORAGE_KEYS.SEARCH_KEYWORD) || 'none',
  }),
  pic_like: ({ pictureid, is_ai_video }) => ({
    image_id: pictureid,
    pic_id: pictureid,
    ...filled({ is_ai_video }),
  }),

  app_visit: appVisitProperties,
  // Besides building the record, this hands the id and trace information of each listed app to
  // saveTraceInfoList.
  app_exposure_direct: data => {
    saveTraceInfoList(
      (data.arrList as { app_id: string; trace_info?: string }[]).map(({ app_id, trace_info }) => ({
        app_id,
        traceInfo: trace_info,
      })),
    )
    // Search members come last and would win over the tag keys; without a search the spread adds
    // nothing.
    return { ...exposures(data), ...data.search }
  },
  image_exposure: exposures,
  banner_exposure: exposures,
  share_button_click: shared,
  profile_enter: ({ userId }) => {
    const isShared = window.location.search.includes('source=share')
    const location = isShared ? 'share' : dataWareHouse.userLocation
    // The location is taken before this call, so the record carries the value from before the
    // reset to 'other'. The reset also happens for a visit through a shared link.
    updateLogging({ userLocation: 'other' })
    return { userId, location }
  },
  // Marks 'rank' as the current tab in session storage as a side effect of recording the visit.
  rank_visit: () => {
    encryptedSessionStorage.setItem(SESSION_KEYS.CURRENT_TAB, 'rank')
    return { location: dataWareHouse.rankLocation }
  },

  save_app: data => ({ ...data, trace_info: getTraceInfo(data.app_id) }),
  // A truthy forkFromId alone makes the app a 'fork'; the id itself is not recorded.
  app_publish_click: ({ appid, app_id, forkFromId, type }) => ({
    appid,
    app_id,
    build_from: forkFromId ? 'fork' : 'scratch',
    app_type: type,
  }),
  unpublish_click: unpublished,
  unpublish_success: unpublished,
  app_tab: ({ tab, currentTab }) => ({ presentation_mode: tab ?? '', current_tab: currentTab ?? '' }),
  sortmode_switch: ({ sort }) => ({ sortmode_mode: sort }),
}

/** Completes what the caller of an event gives. Only "register" must wait for its answer. */
export function buildProperties<Name extends LoggerEventName>(
  name: Name,
  data: LoggerEvents[Name],
): EventProperties | Promise<EventProperties> {
  // The copy keeps later changes to the record away from the caller's object. A promise is not
  // nullish, so the one from "register" passes through ?? unchanged and the caller has to await
  // it.
  return BUILDERS[name]?.(data) ?? { ...data }
}
