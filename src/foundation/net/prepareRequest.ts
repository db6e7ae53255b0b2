import { serviceHooks } from '#/foundation/api/serviceHooks'
import { requestEvents } from '#/foundation/events/requestEvents'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { takeLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { ApiExchange } from './ApiExchange'
import { NO_CREDITS_CODE } from './errorCodeTable'
import { isLocalizedPath } from './localizedPaths'

const CREDIT_CHECKED_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/generate']
const ENHANCEMENT_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/test/optimize']
const GENERATION_PATHS = ['/api/resources/v1/images/generate', '/api/resources/v1/images/test']

type RequestRecord = Record<string, unknown>

const isRecord = (value: unknown): value is RequestRecord =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

function takeEnhancementContext(): RequestRecord {
  try {
    return takeLocal<RequestRecord>(STORAGE_KEYS.TASK_OPTIMIZE) ?? {}
  } catch {
    return {}
  }
}

/** Adds the language where the reply depends on it, over whatever the caller gave. */
export function withLanguage(method: ApiExchange['method'], url: string, data: unknown): unknown {
  const takesLanguage = (method === 'GET' || method === 'POST') && isLocalizedPath(url)
  if (!takesLanguage || !(data === undefined || data === null || isRecord(data))) return data
  return { ...data, language: currentLocale().replace('-', '_') }
}

/** What happens before a request leaves. Answers what it carries, and raises when the user can't pay for it. */
export function prepareRequest(method: ApiExchange['method'], url: string, data: unknown): unknown {
  if (CREDIT_CHECKED_PATHS.some(path => url.includes(path)) && !serviceHooks.hasCredits()) {
    throw new Error('No credits left', { cause: { code: NO_CREDITS_CODE } })
  }
  if (ENHANCEMENT_PATHS.some(path => url.includes(path))) {
    const imgId = isRecord(data) ? data.imageId : undefined
    requestEvents.emit('enhancementRequested', { imgId, ...takeEnhancementContext() })
  }

  const localized = withLanguage(method, url, data)
  if (!GENERATION_PATHS.includes(url)) return localized
  requestEvents.emit('runRequested')
  if (!isRecord(localized) || !Array.isArray(localized.cnet)) return localized
  const cnet = localized.cnet.filter(item => item?.imageUrl)
  return { ...localized, cnet }
}
