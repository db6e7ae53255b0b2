import type { UserId } from '#/foundation/api/records/common'
import { EventHub } from './EventHub'

export const authEvents = new EventHub<{
  loggedIn: { userId: UserId }
  loggedOut: { tabIndex: number }
}>()
