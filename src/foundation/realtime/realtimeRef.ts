import { createInjectable } from '#/foundation/util/createInjectable'

/** The realtime connection, once its code has loaded. One that is still to be opened carries the new session anyway. */
export const realtimeRef = createInjectable({
  reconnect: (onConnect?: () => void): void => onConnect?.(),
})
