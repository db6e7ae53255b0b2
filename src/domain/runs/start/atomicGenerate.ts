/*
 * Sends a studio tool's request and remembers the tracking context under the new task. A reply
 * with code 0 gives the task; other replies become an error that is logged and thrown on to the
 * caller. A busy service also leads to a prompt.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { taskTypeToTool } from '#/domain/runs/model/studioTools'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import { atomicPowerApi } from '#/foundation/api/atomicPowerApi'
import type { TraceId } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { VIDEO_RESOLUTION_NAMES } from '#/foundation/config/formConstants'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { requestTask } from './requestTask'
import { currentPress, refusePress } from './runPress'
import { showBusyServicePrompt } from './showBusyServicePrompt'

/**
 * Runs a tool of the studio and answers the new task. Fails with the server's message; only a busy platform has told
 * the user already. `rerun` is called after a purchase that the refusal leads to.
 */
export async function atomicGenerate(body: ToolBody, rerun?: () => void): Promise<TraceId> {
  // The press and the user are taken before the request is awaited, as both may have changed when
  // the reply comes.
  const press = currentPress()
  const isSameUser = watchUser()
  try {
    // The second function recognises a task of this tool: its type must map to the `typeName` that
    // was sent.
    const reply = await requestTask(
      () => atomicPowerApi.generate(body),
      ({ type }) => taskTypeToTool[type] === body.typeName,
    )
    if (reply.code === 0) {
      rememberToolRun(reply.data, body)
      return reply.data
    }
    const isBusy = [GenerateErrorCode.BusyService, GenerateErrorCode.BusyServiceVip].includes(reply.code)
    // The prompt is kept from somebody who signed in meanwhile, but the error is thrown in either
    // case.
    if (isBusy && isSameUser()) refusePress(press, () => showBusyServicePrompt(), rerun)
    // Thrown inside the `try`, so refusals are logged below just like failed requests. The whole
    // reply travels along as `cause`.
    throw new Error(reply.msg, { cause: reply })
  } catch (error) {
    logger.error(LogCategory.GENERATE, `The tool ${body.typeName} could not be run`, error)
    throw error
  }
}

function rememberToolRun(traceId: TraceId, { videoSpecs }: ToolBody) {
  const { isRegenerate, generateLocation, generatePlace } = trackRecorder.source
  // Without `videoSpecs` the resolution stays undefined.
  trackRecorder.setTask(traceId, {
    ...currentLocations(),
    tag_id: tagContext().labelId,
    isRegenerate,
    generateLocation,
    generatePlace,
    generateStartTime: Date.now(),
    resolution_detail: videoSpecs && VIDEO_RESOLUTION_NAMES[videoSpecs.resolution],
  })
}
