/*
 * Turns the ids of things the user has seen into one tracker event per call, for apps, posts,
 * topics and video templates. Apps and posts are matched by index with the observed items, so both
 * arrays must share one order; where an item is absent, defaults fill its fields. These two also
 * add the search context and a tag derived from the location. No state is kept between calls.
 */
import { recommendationProps } from '#/analytics/context/loggingContext'
import { searchContext, searchProps, tagIdForTab } from '#/analytics/context/searchTrackingContext'
import { tracker } from '#/analytics/tracker'
import type { ExposureItem } from './createExposureObserver'

/**
 * The recommendation props are spread last, so they win over a field of the same name above.
 */
function appExposure(appId: string, item: Partial<ExposureItem> = {}): object {
  return {
    app_id: appId,
    appid: appId,
    trace_info: item.rec ?? '',
    user_scene: item.user_scene ?? '',
    ability_name: item.ability_name ?? '',
    sort: item.idx || 0,
    ...recommendationProps(appId),
  }
}

type AppExposureOptions = {
  location: string
  search?: boolean
  type?: string
  app_source?: string
  sort?: number
}

/** Reports the apps that the user has seen, as an exposure observer gives them. */
export function reportAppExposure(
  appIds: string[],
  items: ExposureItem[],
  options: AppExposureOptions,
): void {
  // What remains in others is spread last below, so a given type, app_source or sort replaces an
  // equally named search property.
  const { location, search = false, ...others } = options
  tracker.exposure.app_exposure_direct({
    exposureList: appIds.map((appId, index) => appExposure(appId, items[index])),
    location,
    tag_id: tagIdForTab(location),
    ...searchContext(),
    ...searchProps(search),
    ...others,
  })
}

/**
 * An empty topicId also becomes no_topic, because of the ||, whereas an empty rec or appid is
 * kept. The tag follows the search context here, so the one for the location wins.
 */
export function reportPostExposure(postIds: string[], location: string, items: ExposureItem[]): void {
  tracker.exposure.post_exposure({
    exposureList: postIds.map((post_id, index) => ({
      post_id,
      trace_info: items[index]?.rec ?? '',
      app_id: items[index]?.appid ?? '',
      topic_id: items[index]?.topicId || 'no_topic',
    })),
    location,
    ...searchContext(),
    tag_id: tagIdForTab(location),
  })
}

export function reportTopicExposure(topicIds: string[], location: string): void {
  tracker.exposure.topic_exposure({ exposureList: topicIds.map(topic_id => ({ topic_id })), location })
}

export function reportVideoTemplateExposure(templateIds: string[], location: string): void {
  const exposureList = templateIds.map(template_id => ({ template_id }))
  tracker.exposure.video_template_exposure({ exposureList, location })
}
