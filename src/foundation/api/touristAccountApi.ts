import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Reply } from './reply'

/** For the developer tools: makes this device look new again. */
export const touristAccountApi = {
  deleteTouristAccount: (deviceId: string): Reply =>
    httpClient.del({ url: path`/api/user/v1/accounts/tourist/${deviceId}` }),

  /** Removes the other ways to sign in that are bound to the device's guest. */
  unbindTouristLogin: (deviceId: string): Reply =>
    httpClient.del({ url: path`/api/user/v1/accounts/tourist/bind/${deviceId}` }),
}
