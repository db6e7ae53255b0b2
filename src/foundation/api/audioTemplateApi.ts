import { httpClient } from '#/foundation/net/httpClient'
import type { Id } from './records/common'
import type { AudioTemplate } from './records/forms'
import type { PageReply } from './reply'

const PAGE_SIZE = 32

export const audioTemplateApi = {
  getAudioTemplateList: (query: { labelId?: Id; lastValue?: string }): PageReply<AudioTemplate> =>
    httpClient.post({
      url: '/api/resources/v1/audio-template/list',
      data: {
        pageSize: PAGE_SIZE,
        orderType: 'desc',
        labelId: query.labelId || undefined,
        lastValue: query.lastValue || undefined,
      },
    }),
}
