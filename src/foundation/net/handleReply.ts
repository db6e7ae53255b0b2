import type { ApiResponse } from '#/foundation/api/records/common'
import { env } from '#/foundation/config/env'
import { authEvents } from '#/foundation/events/authEvents'
import { requestEvents } from '#/foundation/events/requestEvents'
import { errorReporter } from '#/foundation/log/errorReporter'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import type { ApiExchange } from './ApiExchange'
import {
  BUSINESS_CODE_MESSAGES,
  GLOBAL_CODE_MESSAGES,
  LOGOUT_CODE,
  messageForCode,
  SHOW_MESSAGE_CODE,
  SILENT_CODE,
} from './errorText'
import { formVersionGate } from './formVersionGate'
import { requestCache } from './requestCache'

function runGate(exchange: ApiExchange): ApiResponse<unknown> {
  try {
    return formVersionGate(exchange)
  } catch (error) {
    if (!env.isProd) console.log('a reply could not be filtered', error)
    return exchange.body
  }
}

/** Turns a reply with a 2xx status into what its caller gets. */
export async function handleReply(exchange: ApiExchange, isCached: boolean): Promise<ApiResponse<unknown>> {
  const { status, headers, body, url, data } = exchange
  const traceId = headers.get('x-request-id')
  if (traceId && env.errorReportEnabled) errorReporter.setTag('traceId', traceId)

  const code = body?.code
  if (status !== 200 && status !== 201) {
    if (!code) return body
    throw buildServiceError(body)
  }
  if (code === SHOW_MESSAGE_CODE) {
    if (body.msg) Toast.info(body.msg)
    throw buildServiceError(body)
  }
  if (code !== 0) {
    if (code !== SILENT_CODE) buildServiceError(body)
    return body
  }

  requestEvents.emit('answered', exchange)
  const gated = runGate(exchange)
  // Only what a caller may see is kept, or the cache would open what the gate has refused.
  if (isCached && gated.code === 0) void requestCache.write({ url, data }, gated)
  return gated
}

/** Makes an error of a refusal. Known codes are logged, and the end of a session clears the user. */
function buildServiceError(body: ApiResponse<unknown> | null | undefined): Error | undefined {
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
