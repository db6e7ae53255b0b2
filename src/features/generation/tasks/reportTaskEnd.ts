/*
 * Sends the analytics events for the end of a run, with one function for failures and one for
 * successes. What was known when the run started is read from `taskContexts` under the run's trace
 * id, and the task itself supplies the pictures and the type. Generations pass through
 * `reportGeneration`, reached from an announced success or from the list by way of
 * `reportUnheardRuns`. It notes the reported picture ids back into the same context, so whichever
 * path comes second finds them and stops.
 */
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { objectTypeOf } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { loggingEvent } from '#/analytics/loggingEvent'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { getAppSourceTag } from '#/domain/apps/model/appSourceHistory'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { taskTypeToTool } from '#/domain/runs/model/studioTools'
import { isGenerateType } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { SECOND_MS } from '#/foundation/util/spans'

/** Tools have a name in place of an app's id. */
const makerOf = ({ images }: RunTask) => images[0]?.makerId ?? ''
/**
 * An id with a digit in it counts as an app's id. A maker such as `faceswap` has none and gives an
 * empty string, as does a task without pictures.
 */
const realAppId = (task: RunTask) => (/\d/.test(makerOf(task)) ? makerOf(task) : '')
const abilityOf = ({ type }: RunTask) => taskTypeToTool[type] ?? IMAGE_ABILITY

export function reportTaskFailure(task: RunTask) {
  // The event carries the maker as it is, which may be a tool's name, while the source tag is
  // looked up only with a real app id.
  const appId = realAppId(task)
  const { trace_info, resolution_detail, location = '' } = taskContexts.of(task.traceId)
  tracker.action.generate_failure({
    failure_reason: task.respCode?.msg ?? '',
    app_id: makerOf(task),
    ability_name: abilityOf(task),
    task_period: 'after_task',
    trackId: task.traceId,
    trace_info,
    resolution_detail,
    location,
    app_source: getAppSourceTag(appId),
  })
}

export function reportTaskSuccess(task: RunTask) {
  const [image] = task.images
  // Without a noted start time the wait is left undefined, and the run is still reported. Types
  // that are not generations go on to the enhancement events below.
  if (isGenerateType(task.type))
    return reportGeneration(task, secondsSince(taskContexts.of(task.traceId).generateStartTime))
  const sourceId = image?.relatedImage?.id ?? ''
  const { enhancementLocation = '' } = taskContexts.of(task.traceId)
  tracker.action.enhancement_success({ current_tab: enhancementLocation, app_id: image?.appId ?? '' })
  loggingEvent('optimize_success', { sourceId, imgId: image?.id ?? '' })
}

/**
 * Reports runs of this device whose end was announced while nobody listened, once the list shows it. The server decides
 * by these reports how many runs somebody has made.
 */
export function reportUnheardRuns() {
  for (const task of useTaskStore.getState().tasks) {
    const { generateStartTime, imgIds } = taskContexts.of(task.traceId)
    // Noted picture ids mean that the run has been reported. Only the fact that it ended is known
    // here, not the moment, so no waiting time is passed.
    if (task.isSuccess && isGenerateType(task.type) && generateStartTime && !imgIds)
      reportGeneration(task, undefined)
  }
}

function reportGeneration(task: RunTask, generate_wait_time: number | undefined) {
  const { traceId, images } = task
  const [image] = images
  const context = taskContexts.of(traceId)
  const appId = realAppId(task)
  // Compared as joined text: two pictures give `a,b`. Before the first report the context has no
  // ids, which reads `undefined` and matches no such list.
  const imgIds = images.map(({ id = '' }) => id)
  // The list may have been faster than the message.
  if (String(imgIds) === String(context.imgIds)) return
  const result = {
    imgIds,
    app_id: appId,
    short_id: image?.appInfo?.shortId ?? '',
    generate_wait_time,
    ability_name: abilityOf(task),
    user_scene: userSceneName(image),
    object_type: objectTypeOf({
      isVideo: isVideoFileName(image?.image),
      appCategory: image?.appInfo?.appCategory,
    }),
    image_type: context.image_type ?? '',
    trace_info: context.trace_info,
  }
  const { chatbot_id, location, location1, location2, sort, first_view, commend_label } = context
  const { resolution_detail, credit, multiple } = context
  tracker.action.generate_success({
    ...result,
    ...{ chatbot_id, location, location1, location2, sort, first_view, commend_label },
    ...{ resolution_detail, credit, multiple },
    generate_location: context.isRegenerate ?? '',
    origin: context.generateLocation ?? '',
    gallery_id: context.generateInGallery,
    entry_point: context.generatePlace ?? '',
    generate_time: context.generateEstimateTime,
    tag_id: context.tag_id || 'none',
    is_slide_view: context.is_slide_view ?? 'false',
    app_source: getAppSourceTag(appId) || context.app_source,
  })
  // This stores `imgIds` along with the rest, which is what stops a second report. Without it the
  // success would be counted twice.
  taskContexts.note(traceId, result)
  useUserBehaviorStore.getState().countGenerateSuccess()
}

/**
 * Whole seconds, rounded down: a start 12,900 ms ago gives 12.
 */
const secondsSince = (time?: number) => (time ? Math.floor((Date.now() - time) / SECOND_MS) : undefined)
