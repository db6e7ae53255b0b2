/*
 * Starts a studio tool through `startRun` and, once there is a task, notes under its trace id
 * where the run began. The caller builds `start` with `describeStart` at the press and hands it
 * over with the body. A later run on the result reads the note back to count to the same place.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { currentLocations, type RunOrigin, type RunStart } from '#/analytics/context/trackRecorder'
import { taskTypeToTool } from '#/domain/runs/model/studioTools'
import { atomicPowerApi } from '#/foundation/api/atomicPowerApi'
import type { TraceId } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { VIDEO_RESOLUTION_NAMES } from '#/foundation/config/formConstants'
import type { RunAnswer } from '../start/RunAnswer'
import { type Run, startRun } from '../start/startRun'

type ToolRun = Pick<Run, 'again' | 'explain'> & {
  /** Where the user pressed. */
  start: RunStart
}

/** Where a tool starts whose button is pressed now. */
export const describeStart = (origin: RunOrigin): RunStart => ({
  ...origin,
  ...currentLocations(),
  tag_id: tagContext().labelId,
})

/** Runs a tool of the studio, without a check of what the user may do. */
export async function runTool(body: ToolBody, { start, ...options }: ToolRun): Promise<RunAnswer> {
  const answer = await startRun({
    request: () => atomicPowerApi.generate(body),
    // A task is matched by its tool alone; the picture plays no part.
    isOurs: ({ type }) => taskTypeToTool[type] === body.typeName,
    ...options,
  })
  // A refused run has no task, so nothing is noted.
  if (answer.task) rememberTask(answer.task, body, start)
  return answer
}

function rememberTask(task: TraceId, { videoSpecs }: ToolBody, start: RunStart) {
  // The time is taken when the answer is there, not at the press. Without `videoSpecs`, as for
  // photos, `resolution_detail` stays undefined.
  taskContexts.note(task, {
    ...start,
    generateStartTime: Date.now(),
    resolution_detail: videoSpecs && VIDEO_RESOLUTION_NAMES[videoSpecs.resolution],
  })
}
