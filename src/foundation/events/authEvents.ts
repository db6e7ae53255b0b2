import type { UserId } from '#/foundation/api/records/common'
import { EventHub } from './SimpleEmitter'

export const authEvents = new EventHub<{
  loggedIn: { userId: UserId }
  loggedOut: { tabIndex: number }
  /** The server has told anew what it knows of the signed-in user. */
  userRefreshed: undefined
  /** The server no longer knows the session. */
  sessionEnded: undefined
  /** It takes somebody for nobody who is signed in as far as we know. */
  sessionDoubted: undefined
}>()
