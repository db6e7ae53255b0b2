import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import type { TraceId } from '#/foundation/api/records/common'
import type { Task } from '#/foundation/api/records/tasks'
import type { Reply } from '#/foundation/api/reply'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import type { RunAnswer } from './RunAnswer'
import { currentPress, type RunPress, refuseRun, TOO_MANY_TASKS } from './refuseRun'
import { requestTask } from './requestTask'

const BUSY_CODES: unknown[] = [GenerateErrorCode.BusyService, GenerateErrorCode.BusyServiceVip]

export interface Run {
  /** Asks the server for the task. */
  request: () => Reply<TraceId>
  /** Knows the tasks that such a request makes. Absent for those that stand in no list. */
  isOurs?: (task: Task) => boolean
  /** The touch that it belongs to, if anything was awaited since. */
  press?: RunPress
  /** Starts it anew after a purchase. */
  again?: () => Promise<RunAnswer>
  /** Tells the user what came in place of a task; without it they read the server's message. */
  explain?: (problem: unknown) => void
}

/**
 * The one road to a task, for apps, tools and whatever else makes results: sends the request, finds the task if the
 * answer gets lost, and tells the user if there is none. Never fails. The task itself arrives over the realtime
 * connection.
 */
export async function startRun(run: Run): Promise<RunAnswer> {
  const { request, isOurs, press = currentPress(), again, explain = tellMessage } = run
  const isSameUser = watchUser()
  let problem: unknown
  try {
    const reply = await (isOurs ? requestTask(request, isOurs) : request())
    if (reply.code === 0 && isSameUser()) return { task: reply.data }
    problem = reply
  } catch (error) {
    logger.error(LogCategory.GENERATE, 'A run got no answer', error)
    problem = error
  }
  if (!isSameUser()) return { refused: { reason: 'user' } }

  const code = codeOf(problem)
  const reason = code === undefined ? 'connection' : 'server'
  if (BUSY_CODES.includes(code)) {
    const { refused } = refuseRun(press, TOO_MANY_TASKS, again)
    return { refused: { ...refused, reason, problem } }
  }
  explain(problem)
  return { refused: { reason, problem } }
}

export const codeOf = (problem: unknown) => (problem as { code?: number } | undefined)?.code

const tellMessage = (problem: unknown) => Toast.error(errorText(problem))
