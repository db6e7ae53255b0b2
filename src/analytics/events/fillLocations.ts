/*
 * Works out extra properties for an event: its two locations from the track recorder, and two
 * defaults for generate_intention. Two tables name the events that take each location, and types
 * derived from the event catalogues keep these tables complete. The result holds only the
 * additions, so the caller has to merge it with the properties it passed in.
 */
import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import type { ActionEvents } from './ActionEvents'
import type { ExposureEvents } from './ExposureEvents'

/**
 * An event with an open index signature accepts every key, so it is ruled out first.
 * Record<string, unknown> gives false, while { location1?: string } gives true for 'location1'.
 */
type Declares<Properties, Key extends string> = string extends keyof Properties
  ? false
  : Key extends keyof Properties
    ? true
    : false
/**
 * Maps each event to its own name or to never; indexing with all the keys then leaves the union of
 * matching names.
 */
type Declaring<Events, Key extends string> = {
  [Name in keyof Events]: true extends Declares<Events[Name], Key> ? Name : never
}[keyof Events]
/**
 * Record demands an entry for each name in the union, so a forgotten event fails to compile.
 */
type FilledEvents<Key extends string> = Record<
  Declaring<ActionEvents, Key> | Declaring<ExposureEvents, Key>,
  true
>

// The types hold both lists to the catalogue: an event that gains or loses the property must do so here too.
const WITH_LOCATION1: FilledEvents<'location1'> = {
  generate_button_click: true,
  generate_success: true,
  result_show: true,
  share_button_click: true,
  share_popup_click: true,
  share_popup_jump_external: true,
  screen_print: true,
  try_it_button_click: true,
  skip_button_click: true,
  feedback_popup_button_click: true,
  video_resolution_click: true,
  video_resolution_submit: true,
  generate_intention: true,
  app_exposure_direct: true,
  share_popup_show: true,
  share_friends_popup_jump_external: true,
}
/**
 * Not a copy of the list above: video_function_click appears only here, try_it_button_click only
 * there.
 */
const WITH_LOCATION2: FilledEvents<'location2'> = {
  generate_button_click: true,
  generate_success: true,
  result_show: true,
  share_button_click: true,
  share_popup_click: true,
  share_popup_jump_external: true,
  screen_print: true,
  video_function_click: true,
  cutout_function_click: true,
  enhancement: true,
  video_resolution_click: true,
  video_resolution_submit: true,
  generate_intention: true,
  share_popup_show: true,
  share_friends_popup_jump_external: true,
}

/** Adds the locations of the tracking context to the events that have them, unless the caller gave its own. */
export function fillLocations(properties: EventProperties, eventName: string): EventProperties {
  const { location1, location2 } = trackRecorder.source
  const filled: EventProperties = {}
  // An empty location in the context leaves the key out instead of recording an empty value.
  if (eventName in WITH_LOCATION1 && !properties.location1 && location1) filled.location1 = location1
  if (eventName in WITH_LOCATION2 && !properties.location2 && location2) filled.location2 = location2
  if (eventName === 'generate_intention') {
    // A given 0 is kept and only null or undefined becomes 1.
    filled.multiple = properties.multiple ?? 1
    filled.credit = properties.credit ?? 1
  }
  return filled
}
