import type { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { DateTime } from '#/foundation/util/DateTime'

/** When a task began and how long it takes, for countdowns and progress bars. */
export function readTaskTime({
  startDate,
  processTime,
  originProcessTime,
}: Pick<TaskRecord, 'startDate' | 'processTime' | 'originProcessTime'>) {
  return {
    startDate: new Date(new DateTime(startDate).valueOf()).toISOString(),
    actualDisplayTime: processTime,
    originalEstimatedTime: originProcessTime || processTime,
  }
}
