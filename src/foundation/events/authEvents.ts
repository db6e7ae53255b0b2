import type { Id } from '#/foundation/api/records/common'
import { createEventHub, payload } from './createEventHub'

export const authEvents = createEventHub({
  Login: payload<{ userId: Id }>(),
  Logout: payload<{ tabIndex: number }>(),
  Register: payload<{ userId: Id }>(),
})
