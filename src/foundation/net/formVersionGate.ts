/*
 * Compares the form version of each app in a reply with the versions this client can run, and cuts
 * or refuses what is too new. handleReply calls formVersionGate for replies with code 0, before
 * anything is cached. The path decides the treatment: search results are cut part by part, details
 * are refused as a whole, and other lists go through the first matching entry of LIST_RULES. They
 * all rely on isRunnable, which counts a missing record as runnable. Changed replies are built as
 * copies, so the exchange keeps its own body.
 */
import type { ApiResponse } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { parseJson } from '#/foundation/util/parseJson'
import type { ApiExchange } from './ApiExchange'

// Content comes in many shapes here, and only a few members of each matter.
// biome-ignore lint/suspicious/noExplicitAny: every shape that a list can have
type Content = any

/** Lists whose items are tested, each by the record that holds the form. The first item tells whether it fits. */
type ListRule = {
  /**
   * Tested against the path without its query, since the patterns are anchored at both ends.
   */
  paths: RegExp
  hasShape: (item: Content) => boolean
  filter: (items: Content[]) => Content[]
}

/**
 * One path segment with at least one digit: "77" fits, "applications" does not.
 */
const ID = '[^/]*\\d[^/]*'
/** Versions of form apps that the client can run, and the one it builds. */
export const FORM_VERSIONS = { ALLOW_VERSIONS: [1, 2], LATEST_VERSION: 2 }
/**
 * Stands in for a form that names no version. As 1 is among the allowed versions, such content is
 * kept.
 */
const DEFAULT_FORM_VERSION = 1

/**
 * A numeric `formVersion` on the record wins, and the form is then not parsed at all. Otherwise
 * the first "meta" item decides: `[{"type":"meta","version":3}]` gives 3, which isRunnable
 * refuses.
 */
function formVersionOf(record: Content): number {
  if (typeof record.formVersion === 'number') return record.formVersion
  const form = parseJson<Content>(record.form)
  const meta = Array.isArray(form) ? form.find(item => item?.type === 'meta') : undefined
  return typeof meta?.version === 'number' ? meta.version : DEFAULT_FORM_VERSION
}

/** Whether this client can run what a record describes. */
const isRunnable = (record: Content): boolean =>
  !record || record.type === 'node' || FORM_VERSIONS.ALLOW_VERSIONS.includes(formVersionOf(record))

/**
 * The paths are joined as pattern source, not escaped, so parts such as `(/simple)?` work. The
 * expression has no g flag, so repeated tests keep no position between calls.
 */
const onPaths = (...paths: string[]) => new RegExp(`^/api/(${paths.join('|')})$`.replaceAll('<id>', ID))

const runnableBy = (getRecord: (item: Content) => Content) => (items: Content[]) =>
  items.filter(item => isRunnable(getRecord(item)))

/**
 * One getter serves both purposes: the first item must have a record with an id there, and every
 * item is then judged by that record.
 */
function appRule(paths: RegExp, getRecord: (item: Content) => Content): ListRule {
  return { paths, hasShape: item => Boolean(getRecord(item)?.id), filter: runnableBy(getRecord) }
}

/**
 * Takes its own shape test, because a picture made without an app has no record to judge and must
 * stay in the list.
 */
function imageRule(
  paths: RegExp,
  getApp: (item: Content) => Content,
  hasShape: (item: Content) => boolean,
): ListRule {
  return { paths, hasShape, filter: runnableBy(getApp) }
}

const LIST_RULES: ListRule[] = [
  appRule(
    onPaths(
      'community/v1/publications/applications(/simple)?',
      'community/v1/publications/recommends/v2',
      'community/v1/incentives/rank-table',
      'community/v1/publications/<id>/similar',
    ),
    item => item.resource,
  ),
  appRule(onPaths('resources/v2/applications/home'), item => item),
  appRule(onPaths('community/v1/publications/favorite'), item => item.resource?.resource),
  appRule(onPaths('resources/v1/topics/<id>/pub-apps'), item => item.pubApp?.resource),
  {
    paths: onPaths('resources/v1/topics/pubs'),
    // The topics themselves all stay; only the apps inside them are cut, so a topic can end up
    // with an empty list.
    hasShape: topic => Array.isArray(topic.pubRespList),
    filter: topics =>
      topics.map(topic => ({
        ...topic,
        pubRespList: topic.pubRespList?.filter((app: Content) => isRunnable(app.resource)),
      })),
  },
  imageRule(
    onPaths(
      'resources/v1/images/recommends',
      'resources/v1/images/home',
      'community/v1/publications/<id>/images',
      'resources/v1/images/<id>/recommend',
    ),
    item => item.appInfo,
    item => Boolean(item.appInfo && item.param),
  ),
  imageRule(
    onPaths('resources/v1/images/like'),
    item => item.resource?.appInfo,
    item => Boolean(item.appInfo && item.resource?.param),
  ),
  imageRule(
    onPaths('resources/v1/task/task-pend/list'),
    item => item.images?.[0]?.appInfo,
    item => Boolean(item.appInfo && item.images?.[0]?.param),
  ),
  imageRule(
    onPaths('resources/v1/posts/list', 'resources/v1/posts/home'),
    item => item.resources?.[0]?.resource?.appInfo,
    item => Boolean(item.resources),
  ),
]

const SEARCH_PATH = '/api/community/v1/search'
/**
 * The lookbehind makes the id end in a letter or digit: "ab12" fits, "12-" does not. A word
 * without a digit, such as "applications", is left to the list rules.
 */
const DETAIL_ID = '[^/]*\\d[^/]*(?<=[a-z\\d])'
const APP_DETAIL = new RegExp(`^/api/community/v1/publications/${DETAIL_ID}$`, 'i')
const IMAGE_DETAIL = new RegExp(`^/api/resources/v1/images/${DETAIL_ID}$`, 'i')

/**
 * A part without a list, also one that is undefined, comes back as it is. Members beside `list`
 * are kept unchanged.
 */
function filterList(part: Content, getRecord: (item: Content) => Content): Content {
  return Array.isArray(part?.list) ? { ...part, list: runnableBy(getRecord)(part.list) } : part
}

/**
 * Both main parts must be there, or the data passes untouched. The recommended parts may be
 * absent.
 */
function gateSearch(data: Content): Content {
  if (!data.appInfo || !data.imageInfo) return data
  const getApp = (item: Content) => item.resource
  const getAppOfImage = (item: Content) => item.appInfo
  return {
    ...data,
    appInfo: filterList(data.appInfo, getApp),
    appRecommendInfo: filterList(data.appRecommendInfo, getApp),
    imageInfo: filterList(data.imageInfo, getAppOfImage),
    imageRecommendInfo: filterList(data.imageRecommendInfo, getAppOfImage),
  }
}

/** Leaves out content whose form this client is too old to run, and refuses the details of such content. */
export function formVersionGate({ method, url, body }: ApiExchange): ApiResponse<unknown> {
  const data = body.data as Content
  if (!data) return body
  const path = url.split('?')[0] ?? ''

  if (path === SEARCH_PATH) return { ...body, data: gateSearch(data) }
  if (method !== 'GET') return body

  // A reply without the record passes, since isRunnable accepts a missing one. The code -1 given
  // to a refusal also keeps handleReply from caching it.
  const isRefused =
    (APP_DETAIL.test(path) && !isRunnable(data.resource)) ||
    (IMAGE_DETAIL.test(path) && !isRunnable(data.appInfo))
  if (isRefused) return { ...body, code: -1, data: null, msg: i18n.get('Common_New_Version_Toast') }

  const rule = LIST_RULES.find(({ paths }) => paths.test(path))
  const items: Content[] | undefined = Array.isArray(data.list) ? data.list : undefined
  if (!rule || !items?.length || !rule.hasShape(items[0])) return body
  return { ...body, data: { ...data, list: rule.filter(items) } }
}
