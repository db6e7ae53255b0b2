import type { TraceId } from '#/foundation/api/records/common'
import type { ServerEvents } from '#/foundation/realtime/serverEvents'
import { socketClient } from '#/foundation/realtime/socketClient'

const LIMIT_MS = 300_000
const LOOK_MS = 10_000

/** The rooms in which jobs tell their ends. */
const ROOM_TYPES = {
  generate_image: 'task_base',
  optimize_image: 'task_base',
  node_app_finish: 'node_app_base',
} as const

type JobEvent = keyof typeof ROOM_TYPES

interface Options<Result> {
  /** What has not come by then does not come. */
  limitMs?: number
  /** Looks for the result elsewhere, now and then: messages can get lost. */
  lookFor?: () => Promise<Result | undefined>
}

/**
 * What comes of a job that stands in no task list: the server tells it in a room of its own, also after a lost connection.
 * Fails with the server's message, whose code says why there is nothing.
 */
export async function awaitJob<Event extends JobEvent>(
  task: TraceId,
  event: Event,
  { limitMs = LIMIT_MS, lookFor }: Options<ServerEvents[Event]> = {},
): Promise<ServerEvents[Event]> {
  const room = socketClient.join(task, ROOM_TYPES[event], event)
  let stopListening = () => {}
  let limit: ReturnType<typeof setTimeout> | undefined
  let looking: ReturnType<typeof setInterval> | undefined
  try {
    return await new Promise((resolve, reject) => {
      stopListening = room.listen(message => {
        // Another one may end meanwhile.
        if (message.data?.traceId === task) message.code === 0 ? resolve(message.data) : reject(message)
      })
      limit = setTimeout(() => reject(new Error('timeout')), limitMs)
      const look = () =>
        lookFor?.().then(
          result => result && resolve(result),
          () => {},
        )
      if (lookFor) looking = setInterval(look, LOOK_MS)
    })
  } finally {
    clearTimeout(limit)
    clearInterval(looking)
    stopListening()
  }
}
