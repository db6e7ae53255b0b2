type Reconnect = (onConnect: () => void) => void

/** Signing in must not depend on the realtime connection: some networks block it. */
const RECONNECT_LIMIT_MS = 3000

/** A connection that is still to be opened will carry the new session anyway. */
let reconnect: Reconnect = onConnect => onConnect()

/** The realtime client says how, once its code has loaded: nobody may have to wait for that. */
export function setReconnect(ofClient: Reconnect): void {
  reconnect = ofClient
}

/** Opens the realtime connection anew, so that it carries the session of the new user. */
export function renewConnection(): Promise<void> {
  return new Promise(resolve => {
    setTimeout(resolve, RECONNECT_LIMIT_MS)
    reconnect(resolve)
  })
}
