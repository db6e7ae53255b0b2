import { useCreditsStore } from '#/account/useCreditsStore'
import type { TraceId } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import type { Reply } from '#/foundation/api/reply'
import { wait } from '#/foundation/util/wait'

/** A picture is there by then. */
const LOST_LOOKS = 5
const LOST_LOOK_MS = 3000
/** A film takes minutes. */
const LONGEST_LOOKS = 100
/** The gateway has given up, while the server may be at work. */
const GATEWAY_FAILURES = [502, 504]

type FindWork = () => Promise<ResultImage | undefined>

/**
 * Starts a test. It stands in no list of tasks: if the answer gets lost, only its result tells that there is one, and it was
 * paid for. `findWork` looks for works that weren't there before; without it, a lost answer is a failure.
 */
export async function requestTest(
  request: () => Reply<TraceId>,
  findWork?: FindWork,
): Promise<Awaited<Reply<TraceId>>> {
  const isOffline = !navigator.onLine
  const credits = useCreditsStore.getState().getUserPower()
  try {
    return await request()
  } catch (problem) {
    const task =
      isOffline || !findWork || isAnswer(problem) ? undefined : await findLostTest(findWork, credits)
    if (!task) throw problem
    return { code: 0, msg: '', data: task } as Awaited<Reply<TraceId>>
  }
}

/** An error of our own means that nothing was sent, or that the server has refused. */
function isAnswer(problem: unknown): boolean {
  const status = (problem as { status?: number } | undefined)?.status
  return problem instanceof Error || (status !== undefined && !GATEWAY_FAILURES.includes(status))
}

/** What became of a test without an answer. `credits`: what the user had before it was sent. */
export async function findLostTest(findWork: FindWork, credits: number): Promise<TraceId | undefined> {
  const { getUserPower, fetchProperty } = useCreditsStore.getState()
  for (let look = 1; look <= LONGEST_LOOKS; look++) {
    await wait(LOST_LOOK_MS)
    const work = await findWork().catch(() => undefined)
    if (work) return work.traceId
    if (look < LOST_LOOKS) continue
    // As long as credits are missing, something is being made of them. If it fails, they come back.
    await fetchProperty()
    if (getUserPower() >= credits) return undefined
  }
  return undefined
}
