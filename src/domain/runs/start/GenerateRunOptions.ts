import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import type { RunBody } from '#/foundation/api/records/runs'
import type { VideoResolution } from '#/foundation/config/formConstants'

export enum RunFailStage {
  /** The app is for members. */
  VipApp = 1,
  /** The form is not filled in. */
  Form = 2,
  /** The server refused. */
  Server = 3,
}

/** One run of an app. Who wants several results starts as many runs in the same moment. */
export type GenerateRunOptions = {
  appDetail: Publication
  /** The filled form. */
  formNode: FormItem[]
  /** Events tell the app's place in the feed. */
  isIdxInfo?: boolean
  /** A run refused for lack of credits or a plan starts by itself after the purchase. Default: true. */
  subscribeSuccessCallback?: boolean
  videoResolution?: VideoResolution
  /** Credits of the whole press. Default: the pending cost. */
  genCost?: number
  /** Results of the whole press. */
  multiple?: number
  /** Where on the page the new task flies off to the entrance. */
  animateStartPos?: [x: number, y: number]
  postParam?: RunBody['postParam']
  /** The checks are passed, the request goes out. */
  initCallback?: () => void
  /** The server has made a task. */
  successCallback?: (traceId: TraceId) => void
  failCallback?: (stage: RunFailStage) => void
  failCallbackDueTolock?: () => void
  /** Gets the inputs that still want an answer. */
  setEmptyIds?: (ids: string[]) => void
  /** Called once after every request, whatever came of it. */
  finallyCallback?: () => void
}

/** True: a request went out. False: too many runs. Nothing: refused for another reason. */
export type RunOutcome = boolean | undefined
