/*
 * Logs why publishing failed and tells the creator: a popup for unsafe content, a toast for
 * anything else.
 */
import { UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'

/** Why an app could not be published, from what `publishApp` failed with. */
export function tellUnpublished(error: unknown): void {
  logger.error(LogCategory.APP_BUILD, 'An app could not be published', error)
  // Without a cause this stays undefined, even for an Error, and the general text is shown.
  // `errorText` chooses the words when there is a cause.
  const answer = error instanceof Error ? (error.cause as { code?: number } | undefined) : undefined
  if (answer?.code === UNSAFE_CONTENT_CODE) openStack(PopupId.RejectedToast)
  else Toast.error(answer ? errorText(error) : i18n.get('Common_Publish_Failed_Toast'))
}
