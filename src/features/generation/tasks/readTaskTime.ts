import type { TaskRecord } from '#/features/generation/model/TaskRecord'
import { DateTime } from '#/foundation/util/DateTime'
import type { ProcessingBarProps } from '#/ui-kit/hooks/processingCountdownHooks'

/** When a task began and how long it takes, for countdowns and progress bars. */
export function readTaskTime({
  startDate,
  processTime,
  originProcessTime,
}: Pick<TaskRecord, 'startDate' | 'processTime' | 'originProcessTime'>): ProcessingBarProps {
  return {
    startDate: String(new DateTime(startDate).valueOf()),
    actualDisplayTime: processTime,
    originalEstimatedTime: originProcessTime || processTime,
  }
}
