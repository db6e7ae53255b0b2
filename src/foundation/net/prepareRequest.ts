import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { platform } from '#/foundation/platform/platform'
import { takeLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { ApiExchange } from './ApiExchange'
import { NO_CREDITS_CODE } from './errorCodeTable'
import { isLocalizedPath } from './localizedPaths'
import { networkHooks } from './networkHooks'

const CREDIT_CHECKED_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/generate']
const ENHANCEMENT_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/test/optimize']
const GENERATION_PATHS = ['/api/resources/v1/images/generate', '/api/resources/v1/images/test']

type RequestRecord = Record<string, unknown>
type PreparedRequest = { data: unknown; deliveryChannel: string }

const isRecord = (value: unknown): value is RequestRecord =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

function readDeliveryChannel(): string {
  try {
    return networkHooks.deliveryChannel()
  } catch (error) {
    const source = platform.isPhone ? 'user type' : 'web version'
    console.error(`error getting ${source} for X-Delivery-Channel header:`, error)
    return 'other'
  }
}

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

/** What happens before a request leaves, in this order. Raises when the user can't pay for it. */
export function prepareRequest(method: ApiExchange['method'], url: string, data: unknown): PreparedRequest {
  const deliveryChannel = readDeliveryChannel()

  if (CREDIT_CHECKED_PATHS.some(path => url.includes(path)) && !networkHooks.hasCredits()) {
    throw new Error('No credits left', { cause: { code: NO_CREDITS_CODE } })
  }
  if (ENHANCEMENT_PATHS.some(path => url.includes(path))) {
    const imgId = isRecord(data) ? data.imageId : undefined
    networkHooks.trackerOptimize({ imgId, ...takeEnhancementContext() })
  }

  const localized = withLanguage(method, url, data)
  if (!GENERATION_PATHS.includes(url)) return { data: localized, deliveryChannel }
  networkHooks.generateCallback()
  if (!isRecord(localized) || !Array.isArray(localized.cnet)) return { data: localized, deliveryChannel }
  const cnet = localized.cnet.filter(item => item?.imageUrl)
  return { data: { ...localized, cnet }, deliveryChannel }
}
