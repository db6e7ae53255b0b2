import { socketClient } from './socketClient'

const CHECK_MS = 2000

/**
 * Tells of each new connection. What the server said while there was none is never said again, so whoever follows it
 * asks anew. Returns the undo.
 */
export function watchConnection(onConnected: (isFirst: boolean) => void): () => void {
  let connectionId = socketClient.getConnectionId()
  const check = setInterval(() => {
    const currentId = socketClient.getConnectionId()
    if (!currentId || currentId === connectionId) return
    const isFirst = connectionId === undefined
    connectionId = currentId
    onConnected(isFirst)
  }, CHECK_MS)
  return () => clearInterval(check)
}
