import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import type { RunBody } from '#/foundation/api/records/runs'
import type { VideoResolution } from '#/foundation/config/formConstants'
import type { PressPlace } from './pressPlace'

/** One run of an app. For several results, start as many runs in the same moment. */
export interface AppRun {
  app: Publication
  /** The filled form. */
  formNode: FormItem[]
  place?: RunPlace
  /** Where the user pressed, if anything was awaited since. */
  pressedAt?: PressPlace
  videoResolution?: VideoResolution
  /** Credits of the whole press. Default: the pending cost. */
  cost?: number
  /** Results of the whole press. */
  resultCount?: number
  /** Where on the page the new task flies off to the entrance. */
  animateStartPos?: [x: number, y: number]
  postParam?: RunBody['postParam']
  /** The picture that led to the app, for events. */
  originImageId?: Id
}

/** Where the view stands that a run starts from, for events. */
export type RunPlace = Omit<TrackingParams, 'generatePlace'> & {
  /** The kind of view, where it has one. */
  generatePlace?: string
  /** The app was found by a search. */
  isSearch?: boolean
  /** The app was opened from a feed that holds all apps: its place there says something. */
  isFullFeed?: boolean
  /** The view is a film that fills the screen, or its sheet. */
  isVideoFullscreen?: boolean
}

/** Where the run button stands. */
export type RunSource =
  | 'appDetail'
  | 'appCard'
  | 'followAppCard'
  | 'postDetail'
  | 'onboard_first'
  | 'task'
  | 'recommend'
  | 'emojiAppGenerateResult'
