import type { TraceId } from '#/foundation/api/records/common'
import type { ServerEvents } from '#/foundation/realtime/serverEvents'
import { socketClient } from '#/foundation/realtime/socketClient'

/** Nothing takes longer: what has not come by then does not come. */
const LIMIT_MS = 300_000

type JobEvent = 'generate_image' | 'optimize_image'

/**
 * What comes of a job that stands in no task list: the server tells it in a room of its own, also after a lost connection.
 * Fails with the server's message, whose code says why there is nothing.
 */
export async function awaitJob<Event extends JobEvent>(
  task: TraceId,
  event: Event,
): Promise<ServerEvents[Event]> {
  const room = socketClient.join(task, 'task_base', event)
  let stopListening = () => {}
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    return await new Promise((resolve, reject) => {
      stopListening = room.listen(message => {
        // Another one may end meanwhile.
        if (message.data?.traceId === task) message.code === 0 ? resolve(message.data) : reject(message)
      })
      timer = setTimeout(() => reject(new Error('timeout')), LIMIT_MS)
    })
  } finally {
    clearTimeout(timer)
    stopListening()
  }
}
