import type { ApiResponse } from '#/foundation/api/records/common'
import { authEvents } from '#/foundation/events/authEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { BUSINESS_CODE_MESSAGES, GLOBAL_CODE_MESSAGES, LOGOUT_CODE, messageForCode } from './errorCodeTable'

/** Makes an error of a refusal. Known codes are logged, and the end of a session clears the user. */
export function buildServiceError(body: ApiResponse<unknown> | null | undefined): Error | undefined {
  if (!body) return undefined
  const { code, msg } = body
  if (code === LOGOUT_CODE) authEvents.emit('sessionEnded')

  const message = messageForCode(code) ?? msg
  const error = new Error(msg, { cause: { code, message } })
  if (GLOBAL_CODE_MESSAGES[code]) logger.error(LogCategory.GLOBAL, `SERVICE_ERROR_[${message}]`, error)
  else if (BUSINESS_CODE_MESSAGES[code]) {
    logger.error(LogCategory.BUSINESS_ERROR, `SERVICE_ERROR_[${msg}]`, error)
  }
  return error
}
