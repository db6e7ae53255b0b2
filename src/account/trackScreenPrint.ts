import type { TaskContext } from '#/analytics/context/taskContexts'
import { taskContexts } from '#/analytics/context/taskContexts'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'

/** Reports a screenshot, with what is known about the task that the screen shows. */
export function trackScreenPrint(traceId = ''): void {
  // On a screen without a task, the place where the next run would start says where the user is.
  const task: TaskContext = taskContexts.find(traceId) ?? {
    ...trackRecorder.latestRun,
    tag_id: trackRecorder.source.labelId,
  }
  tracker.action.screen_print({
    imgIds: task.imgIds ?? [],
    short_id: task.short_id ?? '',
    app_id: task.app_id ?? '',
    tag_id: task.tag_id ?? '',
    ability_name: task.ability_name ?? '',
    user_scene: task.user_scene ?? '',
    location1: task.location1,
    location2: task.location2,
    origin: task.generateLocation ?? '',
    generate_location: task.isRegenerate ?? '',
    gallery_id: task.generateInGallery ?? '',
    entry_point: task.generatePlace ?? '',
    generate_wait_time: task.generate_wait_time ?? 0,
    generate_time: task.generateEstimateTime ?? 0,
  })
}
