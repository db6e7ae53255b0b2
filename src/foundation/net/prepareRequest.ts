/*
 * Readies a request before it is sent: it may refuse it for want of credits, announces
 * enhancements and runs through requestEvents, and returns the body to send. The checks run in a
 * fixed order: credits first, so a refused request emits nothing, then the events, then the
 * language, then the trimming of cnet. Bodies are copied when changed, so the caller's object
 * stays as it was. URLs are matched by containment, by pattern or by equality, depending on the
 * list.
 */
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { requestEvents } from '#/foundation/events/requestEvents'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { takeLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { ApiExchange } from './ApiExchange'
import { NO_CREDITS_CODE } from './errorText'

// An id holds a digit, which sets it apart from the words that stand in the same place.
const ID = '[^/?]*\\d[^/?]*'
/**
 * The pattern has no anchors, so it matches anywhere in a URL. With "posts/<id>", "posts/a12"
 * matches but "posts/hot?page=2" doesn't: the id must hold its digit before the next slash or
 * question mark.
 */
const withId = (path: string) => new RegExp(path.replaceAll('<id>', ID))

/** Paths whose replies hold content in the user's language. A text matches every path that contains it. */
const LOCALIZED_PATHS: (string | RegExp)[] = [
  'api/community/v1/publications/recommends/v2',
  'api/resources/v1/images',
  'api/community/v1/incentives/rank-table',
  'api/community/v1/publications/applications',
  'api/resources/v1/topics/pubs',
  withId('/api/resources/v1/topics/<id>/pub-apps'),
  withId('/api/resources/v1/topics/info/<id>'),
  'api/community/v1/publications/',
  'api/resources/v1/applications',
  '/api/resources/v2/applications/home',
  '/api/resources/v1/applications/home',
  '/api/resources/v1/applications/pins',
  'api/community/v1/publications/labels',
  'api/community/v1/search',
  '/api/community/v2/search',
  'api/resources/v2/product',
  '/api/resources/v1/canvas-templates',
  'api/resources/v1/vavuze',
  '/api/resources/v1/posts/list',
  '/api/resources/v1/posts/info',
  withId('/api/resources/v1/posts/<id>'),
  '/api/resources/v1/subject/list',
  withId('/api/resources/v1/subject/info/<id>'),
  withId('/api/resources/v1/subject/<id>/(post|config-apps)'),
  '/api/resources/v1/subject/imageIds',
  'api/resources/v1/preference',
  '/api/resources/v2/preference/list',
  'api/resources/v1/control_net',
  '/api/interaction/v1/message/list',
  '/api/resources/v1/task/task-pend/list',
  /\/api\/community\/v1\/translation\/[^/]+\/[^/]+/,
  '/api/resources/v1/capability/collection/list',
  withId('/api/resources/v1/capability/collection/<id>/(template|app)/list'),
  '/api/resources/v1/user-scene',
  '/api/resources/v1/capability/banners/list',
  '/api/resources/v1/template',
  '/api/ai-hub-server/conversation',
  '/api/ai-hub-server/chatbot',
  '/api/resources/v1/action-template/list',
]

const isLocalizedPath = (url: string): boolean =>
  LOCALIZED_PATHS.some(path => (typeof path === 'string' ? url.includes(path) : path.test(url)))

const CREDIT_CHECKED_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/generate']
const ENHANCEMENT_PATHS = ['/api/resources/v1/images/optimize', '/api/resources/v1/images/test/optimize']
/**
 * These are compared with the whole URL, unlike the two lists above. Matched by containment,
 * ".../images/test" would also catch ".../images/test/optimize", which is an enhancement.
 */
const GENERATION_PATHS = ['/api/resources/v1/images/generate', '/api/resources/v1/images/test']

type RequestRecord = Record<string, unknown>

/**
 * True for plain objects only. Arrays, FormData and other class instances fail the prototype test,
 * so an upload form is never spread into an object, which would lose its fields.
 */
const isRecord = (value: unknown): value is RequestRecord =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/**
 * A missing or unreadable context becomes an empty one, so the event still goes out and the
 * request isn't stopped by storage.
 */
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
  // Spreading null or undefined adds nothing, so a request without data leaves with the language
  // alone: "en-US" gives { language: 'en_US' }.
  return { ...data, language: currentLocale().replace('-', '_') }
}

/** What happens before a request leaves. Answers what it carries, and raises when the user can't pay for it. */
export function prepareRequest(method: ApiExchange['method'], url: string, data: unknown): unknown {
  if (CREDIT_CHECKED_PATHS.some(path => url.includes(path)) && !serviceHooks.hasCredits()) {
    throw new Error('No credits left', { cause: { code: NO_CREDITS_CODE } })
  }
  if (ENHANCEMENT_PATHS.some(path => url.includes(path))) {
    const imgId = isRecord(data) ? data.imageId : undefined
    // The stored context is spread last, so an imgId in it wins over the one from the body.
    requestEvents.emit('enhancementRequested', { imgId, ...takeEnhancementContext() })
  }

  const localized = withLanguage(method, url, data)
  if (!GENERATION_PATHS.includes(url)) return localized
  requestEvents.emit('runRequested')
  if (!isRecord(localized) || !Array.isArray(localized.cnet)) return localized
  // Entries without an image are dropped, null ones included. A body whose cnet is no array has
  // already been returned above.
  const cnet = localized.cnet.filter(item => item?.imageUrl)
  return { ...localized, cnet }
}
