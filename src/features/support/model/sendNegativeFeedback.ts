import type { ReportReason, ReportResourceType } from '#/domain/posts/model/reportReasons'
import type { Id, UserId } from '#/foundation/api/records/common'
import { httpClient } from '#/foundation/net/httpClient'
import { NO_FEEDBACK_TYPE } from './feedbackReasons'

/** The server expects this origin from every brand. */
const FEEDBACK_APP_ORIGIN = '20001'

export interface NegativeFeedback {
  type: ReportResourceType
  resourceId: Id
  authorId: UserId
  /** One of `FEEDBACK_REASONS`, or a reason to report. */
  feedbackType?: number
  reason?: ReportReason
}

/** Tells the server that something is wrong, or just not for this user. */
export function sendNegativeFeedback({
  feedbackType = NO_FEEDBACK_TYPE,
  reason,
  ...about
}: NegativeFeedback) {
  return httpClient.post({
    url: '/api/resources/v1/negative-feedback/save',
    data: {
      ...about,
      feedbackType,
      appOrigin: FEEDBACK_APP_ORIGIN,
      ...(reason && { reasonCode: reason.code, reasonText: reason.key }),
    },
  })
}
