import type { Id } from '#/foundation/api/records/common'
import { EventHub } from './EventHub'

export const authEvents = new EventHub<{
  loggedIn: { userId: Id }
  loggedOut: { tabIndex: number }
}>()
