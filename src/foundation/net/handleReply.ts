import type { ApiResponse } from '#/foundation/api/records/common'
import { env } from '#/foundation/config/env'
import { requestEvents } from '#/foundation/events/requestEvents'
import { errorReporter } from '#/foundation/log/errorReporter'
import { Toast } from '#/foundation/util/Toast'
import type { ApiExchange } from './ApiExchange'
import { buildServiceError } from './buildServiceError'
import { SHOW_MESSAGE_CODE, SILENT_CODE } from './errorCodeTable'
import { formVersionGate } from './formVersionGate'
import { requestCache } from './requestCache'

function runGate(exchange: ApiExchange): ApiResponse<unknown> {
  try {
    return formVersionGate(exchange)
  } catch (error) {
    if (!env.isProd) console.log('数据过滤失败', error)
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
