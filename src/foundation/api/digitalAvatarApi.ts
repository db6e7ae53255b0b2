import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id } from './records/common'
import type { DigitalAvatar } from './records/files'
import type { ListReply, Reply } from './reply'

export const digitalAvatarApi = {
  listDigitalAvatars: (): ListReply<DigitalAvatar> =>
    httpClient.get({ url: '/api/resources/v1/digital_avatar' }),

  deleteDigitalAvatar: (id: Id): Reply =>
    httpClient.del({ url: path`/api/resources/v1/digital_avatar/${id}` }),

  /** The apps whose forms use the avatar: they stand in the way of deleting it. */
  listDigitalAvatarApps: (id: Id): ListReply<{ id: Id; name: string }> =>
    httpClient.get({ url: path`/api/resources/v1/digital_avatar/${id}/app-list` }),
}
