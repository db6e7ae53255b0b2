import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { DateTime } from '#/foundation/util/DateTime'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import type { TaskFacts } from './readResult'
import { taskTypeToTool } from './studioTools'
import { GenerateErrorCode, SourceType, TaskState, TaskType, UNSAFE_CONTENT_CODE } from './taskTypes'

/** Which failure a failed task shows. */
export function taskFailureKind(type: TaskType, code?: number) {
  if (type === TaskType.VIDEO_SWAP_GENERATE) return ErrorViewType.Task_Faceswap_Error
  if (type !== TaskType.VIDEO_GENERATE) {
    return code === UNSAFE_CONTENT_CODE ? ErrorViewType.Task_NSFW_Error : ErrorViewType.Task_Orvo_Error
  }
  if (code === UNSAFE_CONTENT_CODE) return ErrorViewType.Task_VideoGen_NSFW_Error
  return code === GenerateErrorCode.GenerateVideoReachLimit
    ? ErrorViewType.Task_VideoOverTime_Error
    : ErrorViewType.Task_VideoGen_Error
}

/** Title and icon over the result of a tool. */
export function toolResultHeader({ sourceType }: { sourceType?: SourceType }) {
  switch (sourceType) {
    case SourceType.SEGMENT:
      return { title: i18n.get('Studio_CutOutPro_Title'), iconName: 'studio-cutout' }
    case SourceType.RECOLOR:
      return { title: i18n.get('Studio_OldPicColor_Title'), iconName: 'studio-recolor' }
    case SourceType.ENHANCE_RESOLUTION:
      return { title: i18n.get('Studio_ClearPic_Title'), iconName: 'studio-enhance' }
    case SourceType.Faceswap:
      return { title: i18n.get('Studio_Faceswap_Title'), iconName: 'studio-facewap' }
    case SourceType.BACKGROUND:
      return { title: i18n.get('Studio_Background_Title'), iconName: 'studio-aiBg' }
    case SourceType.AIVideo:
      return { title: i18n.get('Studio_GenerateVideo_Title'), iconName: 'studio-aiVideo' }
    case SourceType.VIDEO_ENHANCE_RESOLUTION:
      return { title: i18n.get('Studio_ResolutionVideo_Title'), iconName: 'video' }
    default:
      return { title: brandConfig.productName, iconName: 'base-filters' }
  }
}

/** The name in analytics of what a task does; nothing for enhancements, workflow and composite runs. */
export function abilityOfTaskType(type?: TaskType) {
  if (type === TaskType.GENERATE) return IMAGE_ABILITY
  return type && taskTypeToTool[type]
}

/** When a task began and how long it takes, for countdowns and progress bars. */
export function readTaskTime({
  startDate,
  processTime,
  originProcessTime,
}: Pick<TaskFacts, 'startDate' | 'processTime' | 'originProcessTime'>) {
  return {
    startDate: new Date(new DateTime(startDate).valueOf()).toISOString(),
    actualDisplayTime: processTime,
    originalEstimatedTime: originProcessTime || processTime,
  }
}

const UNKNOWN_TIME: ReturnType<typeof readTaskTime> = {
  startDate: '0',
  actualDisplayTime: 0,
  originalEstimatedTime: 0,
}

/** What a waiting screen says of a task. Until the server has sent it, the task counts as one in the queue. */
export const readProgress = (task: TaskFacts | undefined) => ({
  time: task ? readTaskTime(task) : UNKNOWN_TIME,
  generateDisabled: !task || task.state === TaskState.WAIT,
})
