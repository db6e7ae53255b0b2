import { tagContext } from '#/analytics/context/loggingContext'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { taskTypeToTool } from '#/domain/runs/model/studioTools'
import { atomicPowerApi } from '#/foundation/api/atomicPowerApi'
import type { TraceId } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { VIDEO_RESOLUTION_NAMES } from '#/foundation/config/formConstants'
import type { RunAnswer } from '../start/RunAnswer'
import { type Run, startRun } from '../start/startRun'

/** Runs a tool of the studio, without a check of what the user may do. */
export async function runTool(body: ToolBody, options?: Pick<Run, 'again' | 'explain'>): Promise<RunAnswer> {
  const answer = await startRun({
    request: () => atomicPowerApi.generate(body),
    isOurs: ({ type }) => taskTypeToTool[type] === body.typeName,
    ...options,
  })
  if (answer.task) rememberTask(answer.task, body)
  return answer
}

function rememberTask(task: TraceId, { videoSpecs }: ToolBody) {
  const { isRegenerate, generateLocation, generatePlace } = trackRecorder.source
  trackRecorder.setTask(task, {
    ...currentLocations(),
    tag_id: tagContext().labelId,
    isRegenerate,
    generateLocation,
    generatePlace,
    generateStartTime: Date.now(),
    resolution_detail: videoSpecs && VIDEO_RESOLUTION_NAMES[videoSpecs.resolution],
  })
}
