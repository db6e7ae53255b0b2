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

/**
 * Starts a test. It stands in no list of tasks: if the answer gets lost, only its result tells that there is one, and it was
 * paid for. `findWork` looks for works that weren't there before; without it, a lost answer is a failure.
 */
export async function requestTest(
  request: () => Reply<TraceId>,
  findWork?: () => Promise<ResultImage | undefined>,
  isAwaited = () => true,
): Promise<Awaited<Reply<TraceId>>> {
  const isOffline = !navigator.onLine
  const { getUserPower, fetchProperty } = useCreditsStore.getState()
  const credits = getUserPower()
  try {
    return await request()
  } catch (problem) {
    // An error of our own means that nothing was sent, or that the server has refused.
    if (isOffline || !findWork || problem instanceof Error) throw problem
    for (let look = 0; look < LONGEST_LOOKS && isAwaited(); look++) {
      await wait(LOST_LOOK_MS)
      const work = await findWork().catch(() => undefined)
      if (work) return { code: 0, msg: '', data: work.traceId } as Awaited<Reply<TraceId>>
      if (look + 1 < LOST_LOOKS) continue
      // As long as credits are missing, something is being made of them. If it fails, they come back.
      await fetchProperty()
      if (getUserPower() >= credits) break
    }
    throw problem
  }
}
