import type { ReportReason, ReportResourceType } from '#/domain/posts/model/reportReasons'
import { postNegativeFeedback } from '#/foundation/api/postNegativeFeedback'
import type { Id, UserId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'

export interface FeedbackReason {
  icon: IconName
  title: () => string
  feedbackType: number
}

/** The server keeps this number where no such reason was chosen. */
const NO_FEEDBACK_TYPE = 7
/** Takes the app out of the feed at once. */
export const HIDE_APP_TYPE = 3

/** Why something is not for the user: the first group for apps, the second for all else. */
export const FEEDBACK_REASONS: [FeedbackReason[], FeedbackReason[]] = [
  [
    { icon: 'broken-heart', title: () => i18n.get('Feedback_Reasons_1'), feedbackType: 1 },
    { icon: 'monocle', title: () => i18n.get('Feedback_Reasons_2'), feedbackType: 2 },
    { icon: 'facepalm', title: () => i18n.get('Feedback_Reasons_3'), feedbackType: HIDE_APP_TYPE },
  ],
  [
    { icon: 'disappointed', title: () => i18n.get('Feedback_Reasons_4'), feedbackType: 4 },
    { icon: 'inconsistent', title: () => i18n.get('Feedback_Reasons_5'), feedbackType: 5 },
    { icon: 'exploding-head', title: () => i18n.get('Feedback_Reasons_6'), feedbackType: 6 },
  ],
]

interface NegativeFeedback {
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
  return postNegativeFeedback({
    ...about,
    feedbackType,
    ...(reason && { reasonCode: reason.code, reasonText: reason.key }),
  })
}
