import { httpClient } from '#/foundation/net/httpClient'
import type { ReportBody } from './records/posts'
import type { Reply } from './reply'

/** Something is wrong, or just not for this user. The server expects the same origin from every brand. */
export const postNegativeFeedback = (body: Omit<ReportBody, 'appOrigin'>): Reply =>
  httpClient.post({
    url: '/api/resources/v1/negative-feedback/save',
    data: { ...body, appOrigin: '20001' } satisfies ReportBody,
  })
