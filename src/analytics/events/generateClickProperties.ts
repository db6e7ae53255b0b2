/*
 * Builds the record of a click on the generate button and draws a new generateid for it. The id is
 * also put into the shared logging state, so each call replaces the previous one and the function
 * should run once per click.
 */
import {
  dataWareHouse,
  getTraceInfo,
  tagContext,
  trackingCurrentTab,
  updateLogging,
} from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import { randomId } from '#/analytics/visitor/visitorIds'
import type { LoggerEvents } from './LoggerEvents'

export function generateClickProperties(data: LoggerEvents['generate_button_click']): EventProperties {
  const { type, appId = '', is_search, gallery_id, user_scene, trace_info } = data
  const generateid = randomId()
  updateLogging({ generateid })
  // Test runs are none of these.
  const run = type === 'generate' ? dataWareHouse.run : undefined
  const isInEditor = window.location.pathname.includes('/build')
  // The editor's path wins over everything, then the run's origin, then the tracked one. On
  // '/build/7' a run from 'search_result' is recorded as 'build', so searchProps receives true
  // only if is_search is true.
  const origin = isInEditor ? 'build' : run?.origin || dataWareHouse.origin
  const { labelId, labelName } = tagContext()
  return {
    generateid,
    origin,
    type,
    ability_name: run?.ability_name || 'orvo',
    current_tab: trackingCurrentTab(),
    app_id: appId,
    image_id: dataWareHouse.originImageId,
    tag_name: labelName,
    tag_id: labelId,
    type_2: run?.type_2 || 'none',
    user_scene: user_scene ?? '',
    trace_info: trace_info || getTraceInfo(appId),
    ...searchProps(origin === 'search_result' || is_search === true),
    ...(origin === 'appgallery' && { gallery_id: gallery_id ?? '' }),
  }
}
