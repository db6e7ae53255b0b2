import { realtimeRef } from '#/foundation/realtime/realtimeRef'

/** Signing in must not depend on the realtime connection: some networks block it. */
const RECONNECT_LIMIT_MS = 3000

/** Opens the realtime connection anew, so that it carries the session of the new user. */
export function reconnectSocket(): Promise<void> {
  return new Promise(resolve => {
    setTimeout(resolve, RECONNECT_LIMIT_MS)
    realtimeRef.reconnect(resolve)
  })
}
