/*
 * Gathers the calls around published apps: lists, rankings and recommendations, the detail page,
 * favourites, forks, pins, visibility and removal. Most are thin wrappers that ask for post data
 * and let the caller's query override the defaults. A few do more: the main app list normalises
 * its query, the detail call may answer from data already in the page, and favourites and forks
 * log an event before their request. Publications and applications have separate ids, so check
 * which one a method takes.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { type HttpCall, httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import { mapPage } from '#/foundation/state/mapPage'
import { getOnBoardingApps } from './getOnBoardingApps'
import { path, withQuery } from './path'
import type {
  ApplicationDetail,
  AppQuery,
  Label,
  OwnApp,
  Publication,
  RankedApp,
  RankedBuilder,
  UserSceneItem,
} from './records/apps'
import type { ApplicationId, Id, PageQuery, PublicationId, ShortId, UserId } from './records/common'
import type { SizeId } from './records/forms'
import type { Post } from './records/posts'
import type { ResultImage } from './records/tasks'
import type { ListReply, PageReply, Reply } from './reply'
import { serviceHooks } from './serviceHooks'

/**
 * These numbers are sent to the server as the `type` of a label query, so they must not be
 * renumbered.
 */
export enum LabelType {
  style = 1,
  app = 2,
  image = 3,
  post = 4,
  faceSwap = 5,
  other = 6,
}

/**
 * Goes out as `clientType` in `getAppsLabels`, and only for app labels, where the value is 3.
 * Other label types leave the field undefined.
 */
enum LabelClientType {
  COMMON = 1,
  IOS = 2,
  ANDROID = 3,
}

/**
 * What callers may ask of `getAppsApi`. `uniqueId` and `controller` are taken out there and do not
 * reach the query: one becomes a header, the other supplies the abort signal.
 */
type AppListQuery = Partial<Omit<AppQuery, 'sortType'>> & {
  /** 111, the most run apps, is the server's order when none is named. */
  sortType?: AppQuery['sortType'] | 111
  uniqueId?: string
  /** Cancels the request. */
  controller?: AbortController
}

/**
 * A name for callers only: `getAppsApi` replaces it with an empty string before the request goes
 * out.
 */
const SORT_MOST_RUN = 111
const FEED_PAGE_SIZE = 20
/** Apps that the form builder proposes as a background. */
const BUILDER_SCENE = 50

/**
 * Tells a real label id from other text: "123" passes, while "", "12a" and "all" do not.
 */
const ALL_DIGITS = /^\d+$/

/**
 * Adds to the global `Window` type. TypeScript accepts this block only because the file is a
 * module.
 */
declare global {
  interface Window {
    /** An app that the server put into the page; its detail page clears it when it closes. */
    appDetailData?: Publication
  }
}

export const publicationApi = {
  // The caller's filters are spread first, so the fixed fields after them win. A label that is
  // missing or not all digits is replaced by the default label: '123' is sent as it is, 'abc' is
  // not. Results are cached unless there is a keyword, so typed searches do not fill the cache.
  getAppsApi(
    { controller, uniqueId = '', labelId, sortType, ...query }: AppListQuery,
    isSimple = false,
  ): PageReply<Publication> {
    const list = '/api/community/v1/publications/applications'
    return httpClient.get({
      url: isSimple ? `${list}/simple` : list,
      data: {
        ...query,
        labelId: labelId && ALL_DIGITS.test(labelId) ? labelId : serviceHooks.getDefaultLabelId(),
        sortType: sortType === SORT_MOST_RUN ? '' : sortType,
        needPostData: true,
        isInExperimentGroup: true,
        abTest: true,
        appOrigin: brandConfig.appOrigin,
      },
      headers: { uniqueId },
      config: { cache: !query.keyword, signal: controller?.signal },
    })
  },

  /** `rankType` 10: apps, 20: their creators. `dateRangeType` 10: a day, 20: a week, 30: always. */
  getRankingList: <RankType extends 10 | 20>(query: {
    rankType: RankType
    dateRangeType: 10 | 20 | 30
    pageSize: number
  }): ListReply<RankType extends 10 ? RankedApp : RankedBuilder> =>
    httpClient.get({
      url: '/api/community/v1/incentives/rank-table',
      data: { needPostData: true, ...query },
    }),

  /** The picture sizes that the desktop's run form offers. */
  getAppFrontInfo: (): Reply<{
    imageSize: { common: { sizeId: SizeId; width: number; height: number }[] }
  }> => httpClient.get({ url: '/api/resources/v1/applications/info' }),

  /** Apps of followed creators. `pageDirection` 1: newer ones, 2: older ones. */
  getPublicationFeeds: ({
    uniqueId = '',
    ...query
  }: PageQuery & { pageDirection?: 1 | 2; uniqueId?: string }): PageReply<Publication> =>
    httpClient.get({
      url: '/api/community/v2/publications/feeds',
      data: { pageSize: FEED_PAGE_SIZE, ...query },
      headers: { uniqueId },
    }),

  // The numeric filters are optional. One that is left out is not replaced by a default here, so
  // the server decides what it means.
  getPersonalAppList: (
    query: PageQuery & {
      userId: UserId
      state?: 0 | 10
      visibility?: 0 | 10
      auditState?: 0 | 10
      sortType?: 1 | 101
      keyword?: string
    },
  ): PageReply<OwnApp> =>
    httpClient.get({
      url: '/api/resources/v2/applications/home',
      data: { needPostData: true, ...query },
    }),

  // Each entry wraps its publication in `resource`, unlike the other publication lists here, so
  // callers must unwrap it.
  getFavoriteAppList: (query: PageQuery & { userId: UserId }): PageReply<{ resource: Publication }> =>
    httpClient.get({
      url: '/api/community/v1/publications/favorite',
      data: { needPostData: true, ...query },
    }),

  // Takes the application id, not the publication id.
  unPublishAppById: (appId: ApplicationId): Reply =>
    httpClient.post({ url: path`/api/resources/v1/applications/${appId}/unpublish` }),

  unpublishAndDeleteApp: (appId: ApplicationId): Reply =>
    httpClient.post({ url: path`/api/resources/v1/applications/${appId}/unpublish-and-delete` }),

  // `keepalive` lets the deletion finish even if the user leaves the page right after it.
  deleteAppById: (appId: ApplicationId): Reply =>
    httpClient.del({ url: path`/api/resources/v1/applications/${appId}`, config: { keepalive: true } }),

  /** `addition`: counts as a share. */
  postPublicationShare: (pubId: PublicationId, body?: { addition?: boolean }): Reply =>
    httpClient.post({ url: path`/api/community/v1/publications/${pubId}/share`, data: body }),

  // A config from the caller replaces the default as a whole. Passing only a signal therefore also
  // drops `cache: false`, which has to be repeated if it is still wanted.
  getPublicationPosts: (
    pubId: PublicationId,
    query: PageQuery = {},
    config: HttpCall['config'] = { cache: false },
  ): PageReply<Post> =>
    httpClient.get({ url: path`/api/community/v1/publications/${pubId}/posts`, data: query, config }),

  /** What the signed-in user has made with the app. */
  getOwnCreations: (pubId: PublicationId, lastValue = ''): PageReply<ResultImage> =>
    httpClient.get({
      url: path`/api/community/v1/publications/${pubId}/creations`,
      data: lastValue ? { lastValue } : {},
    }),

  // `addition` defaults to false, so a call with the id alone takes the app off the favourites.
  // The event is logged before the request and whatever its outcome, and its `appid` prefers the
  // short id over the application id.
  postPublicationFavorite(
    pubId: PublicationId,
    addition = false,
    appId?: ApplicationId,
    shortId?: ShortId,
  ): Reply {
    serviceHooks.logEvent('save_app', {
      appid: shortId || appId,
      addition,
      app_long_id: pubId,
      app_id: appId,
    })
    return httpClient.post({
      url: withQuery(path`/api/community/v1/publications/${pubId}/favorite`, { addition }),
      config: { keepalive: true },
    })
  },

  /** A published app by its long or short id. */
  getUserApplication(
    pubId: PublicationId | ShortId,
    query?: { needBigDataTag?: true; showCommentTotalNum?: true; showFollow?: true },
    shouldTrackVisit = true,
  ): Reply<Publication> {
    // Data already in the page is used only if its long or short id matches `pubId`; left over
    // from another app, it is passed by and the server is asked. `query` has no effect on this
    // path.
    const preloaded = window.appDetailData
    if (preloaded && (preloaded.id === pubId || preloaded.resource.shortId === pubId)) {
      // No request goes out here, so the visit has to be reported separately.
      if (shouldTrackVisit) serviceHooks.reportAppVisit(preloaded)
      // Builds the envelope of a successful server reply, so callers need not know where the data
      // came from. `data` is the object on `window` itself, not a copy: changing it changes the
      // preloaded app too.
      return Promise.resolve({ code: 0, msg: 'success', msg_cn: '', key: null, data: preloaded })
    }
    return httpClient.get({
      url: path`/api/community/v1/publications/${pubId}`,
      data: { needPostData: true, ...query },
      config: { isUnseen: !shouldTrackVisit },
    })
  },

  /** Counts one more use of the picture as a template. */
  postImagesSame: (imageId: Id): Reply =>
    httpClient.post({ url: path`/api/resources/v1/images/${imageId}/same` }),

  // Mobile and desktop differ twice. Mobile logs no event here and sends `source: 'mobile'`;
  // desktop logs `fork_app` and sends no body. `appid`, `shortId`, `origin` and `isVip` feed only
  // the event, so they do not affect the fork itself.
  forkApp(
    pubId: PublicationId,
    {
      appid,
      shortId,
      origin,
      isVip,
    }: { appid?: Id; shortId?: ShortId; origin?: string; isVip?: boolean } = {},
  ): Reply<ApplicationDetail> {
    if (!platform.isMobile) {
      serviceHooks.logEvent('fork_app', {
        appid: shortId || pubId,
        app_id: appid,
        is_vip: isVip,
        origin,
      })
    }
    return httpClient.post({
      url: path`/api/community/v1/publications/${pubId}/fork`,
      data: platform.isMobile ? { source: 'mobile' } : undefined,
    })
  },

  /** `labelRelationType` narrows the type `other` down to one tool or library. */
  getAppsLabels: (type: LabelType, query?: { labelRelationType?: number }): ListReply<Label> =>
    httpClient.get({
      url: '/api/community/v2/publications/labels',
      data: {
        type,
        ...query,
        clientType: type === LabelType.app ? LabelClientType.ANDROID : undefined,
      },
    }),

  /** Pins an app to its owner's profile, or takes it off. */
  topUpApp: (appId: ApplicationId, pin = true, auditState?: number): Reply =>
    httpClient.post({
      url: pin
        ? path`/api/resources/v1/applications/${appId}/pin`
        : path`/api/resources/v1/applications/${appId}/unpin`,
      data: { auditState },
    }),

  /** Those that are pinned. Not every server says it of each of them once more. */
  async getTopApp(userId: UserId, visibility?: 0 | 10): ListReply<OwnApp> {
    const reply: Awaited<ListReply<OwnApp>> = await httpClient.get({
      url: '/api/resources/v1/applications/pins',
      data: { userId, needPostData: true, visibility },
    })
    // `isPin` comes after the spread, so it overrides whatever the server sent. The apps are
    // copied rather than changed in place.
    return mapPage(reply, apps => apps.map(app => ({ ...app, isPin: true })))
  },

  getToTopAppBatch: (shortIdList: ShortId[]): Reply<{ publicationList: Publication[] }> =>
    httpClient.post({
      url: '/api/community/v1/publications/batch',
      data: { shortIdList, needPostData: true },
    }),

  // For callers that hold only an application id; `getUserApplication` expects the id of the
  // publication or the short id.
  getPubAppByAppId: (appId: ApplicationId): Reply<Publication> =>
    httpClient.get({
      url: path`/api/community/v1/publications/appId/${appId}`,
      data: { needPostData: true },
    }),

  getRecommendLikeAppList: (): Reply<{ resourceList: Publication[] }> =>
    httpClient.get({ url: '/api/community/v1/publications/like-recommends' }),

  getOnBoardingApps,

  getBuildRecommendAppList: (): PageReply<UserSceneItem> =>
    httpClient.get({
      url: '/api/resources/v1/user-scene',
      data: { pageSize: 20, scene: BUILDER_SCENE, ruleType: 'BACKGROUND' },
    }),

  /** 0: everybody sees the app, 10: only its creator. */
  updateAppVisibility: (pubId: PublicationId, visibility: 0 | 10): Reply =>
    httpClient.patch({
      url: withQuery(path`/api/community/v1/publications/${pubId}/update-visibility`, { visibility }),
    }),

  getRecommendAppList: (): ListReply<Publication> =>
    httpClient.get({ url: '/api/community/v1/publications/old-user-filter-recommends' }),

  /** Counts a download against the user's limit. */
  updateUseLimit: (imageId: Id): Reply =>
    httpClient.post({ url: '/api/resources/v1/images/download/calTotal', data: { imageId } }),

  getClassifyList: (): Reply<{ code: string; name: string }[]> =>
    httpClient.get({ url: '/api/community/v1/publications/classify-list' }),
}
