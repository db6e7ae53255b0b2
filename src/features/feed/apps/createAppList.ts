/*
 * Builds a store that fills one list of apps from changing sources: the feed, a topic, a
 * collection or followed creators. An action picks the source, pagedList asks it for the page at
 * the cursor, and the reply is normalized and written back into the store. All requests share one
 * current controller; replacing the list or resetting it aborts that controller and puts a new one
 * in its place. Newer apps of followed creators bypass pagedList, since they go before the list.
 */
import { createStore } from 'zustand'
import { type AppCardData, normalizeAppItem, normalizeAppList } from '#/domain/apps/model/appCards'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { isFaceSwapLabel } from '#/domain/apps/model/labels'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { PageInfo } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { AppSortType } from '../model/appSort'
import type { AppListData, AppListState } from './AppListState'
import {
  type AppSource,
  collectionApps,
  curatedApps,
  isFullPage,
  popularApps,
  sortedApps,
  topicApps,
} from './appSources'

/**
 * Askfeed knows the first page by this pageNum, so the cursor has to start from it.
 */
const FIRST_PAGE: PageInfo = { pageNum: 1, pageSize: 15, hasMore: true, lastValue: '', firstValue: '' }
const NEWER = 1
const OLDER = 2

/**
 * Node apps are whole once they have their node, all others once they have their form.
 */
const isComplete = ({ resource }: AppCardData) => Boolean(isNodeApp(resource) ? resource.node : resource.form)

type AppListInit = Partial<Omit<AppListData, 'filters'>> & {
  filters?: Partial<AppListData['filters']>
}

/** The state and the actions of one list of apps. */
export function createAppList({ filters, ...init }: AppListInit) {
  return createStore<AppListState>()((set, get) => {
    /** Apps that the last visit left: the first pages bring them once more, and they are not shown twice. */
    const keptIds = new Set(init.list?.map(({ id }) => id))
    let controller = new AbortController()
    let source: AppSource = askFeed

    // A sort other than popular has one source. The popular feed starts with the curated apps and
    // changes to popularApps once those are over. On the first page isCuratedOver is ignored,
    // because a reset leaves the old list's value standing.
    async function askFeed(cursor: PageCursor, ownController: AbortController) {
      const { filters, isCuratedOver: wasOver } = get()
      const isFirst = cursor.pageNum === FIRST_PAGE.pageNum
      if (filters.sortType !== AppSortType.popular) return sortedApps(filters)(cursor, ownController)
      if (!isFirst && wasOver) return popularApps(filters)(cursor, ownController)

      const reply = await curatedApps(filters)(cursor, ownController)
      // After an abort the flag belongs to another list, so a late reply must not set it.
      if (reply.code !== 0 || !reply.data?.page || ownController.signal.aborted) return reply
      const isCuratedOver = !reply.data.page.hasMore
      set({ isCuratedOver })
      // A last curated page with 15 apps is reported as having more, with a fresh cursor for the
      // popular apps. One with 9 apps goes out unchanged, and the feed ends there.
      if (!isCuratedOver || !isFullPage(reply)) return reply
      return { ...reply, data: { ...reply.data, page: { ...reply.data.page, hasMore: true, lastValue: '' } } }
    }

    const apps = pagedList<AppCardData>({
      read: () => {
        const { list, page, loading, isFailed } = get()
        const next = { lastValue: page.lastValue, pageNum: page.pageNum ?? 1 }
        return { items: list, next, hasMore: page.hasMore, isLoading: loading, isFailed }
      },
      // Spreading the old page keeps firstValue, which pagedList does not know. The list counts as
      // inited once the cursor has moved past page 1.
      write: ({ items, next, hasMore, isLoading, isFailed }) =>
        set(({ page, inited }) => ({
          list: items,
          page: { ...page, ...next, hasMore },
          loading: isLoading,
          isFailed,
          inited: inited || next.pageNum > 1,
        })),
      // Source and controller are read when the request starts, so a request keeps its own signal
      // after cancel has put a new controller in place.
      request: async cursor => {
        const reply = await source(cursor, controller)
        if (!reply.data) return { ...reply, data: reply.data }
        return { ...reply, data: { ...reply.data, list: normalizeAppList(reply.data.list) } }
      },
      // Gives an id for kept apps and undefined for the rest.
      getId: ({ id }) => (keptIds.has(id) ? id : undefined),
    })

    /** What is still on its way belongs to another list now. */
    function cancel(): void {
      controller.abort()
      controller = new AbortController()
    }

    // The source is set first because the request reads it. A new list also cancels what is
    // running, then refreshes.
    function load(from: AppSource, isNew = false): Promise<void> {
      source = from
      if (!isNew) return apps.loadMore()
      cancel()
      return apps.refresh()
    }

    // The same label and sort leave the list alone. Otherwise the filters are set before fetchApp,
    // since askFeed reads them from the store. For a face swap label the list is emptied and
    // nothing is fetched.
    function changeFilters(change: Partial<AppListData['filters']>): void {
      const { filters, resetData, fetchApp } = get()
      const next = { ...filters, ...change }
      if (next.labelId === filters.labelId && next.sortType === filters.sortType) return
      set({ filters: next })
      resetData()
      if (!isFaceSwapLabel(next.labelId)) void fetchApp()
    }

    async function askFollowed({ lastValue }: PageCursor, { signal }: AbortController) {
      const reply = await publicationApi.getPublicationFeeds({ lastValue, pageDirection: OLDER })
      const { firstValue } = reply.data?.page ?? {}
      // The first page sets firstValue; older pages keep it, or the request for newer apps would
      // start from the middle of the list.
      if (firstValue && !signal.aborted)
        set(({ page }) => ({ page: { ...page, firstValue: (lastValue && page.firstValue) || firstValue } }))
      return reply
    }

    /** Puts what has been published since before the list. */
    async function fetchNewerFollowed(): Promise<void> {
      if (get().loading) return
      const { signal } = controller
      set({ loading: true })
      const reply = await publicationApi
        .getPublicationFeeds({ lastValue: get().page.firstValue, pageDirection: NEWER })
        .catch(() => undefined)
      // The list has been replaced or reset meanwhile, so neither its flags nor its apps may be
      // touched.
      if (signal.aborted) return
      set({ loading: false, isFailed: reply?.code !== 0 })
      if (reply?.code !== 0 || !reply.data) return
      const { list: newer, page: newerPage } = reply.data
      if (newer.length === 0) Toast.info(i18n.get('Follow_No_More_Toast'))
      // Without a new firstValue the old one stays, and the next request starts from the same
      // place.
      set(({ list, page }) => ({
        list: [...normalizeAppList(newer), ...list],
        page: { ...page, firstValue: newerPage.firstValue || page.firstValue },
      }))
    }

    return {
      list: [],
      page: FIRST_PAGE,
      loading: false,
      isFailed: false,
      inited: false,
      isTop: false,
      shouldCache: false,
      collectionName: '',
      isCuratedOver: false,
      ...init,
      filters: {
        sortType: AppSortType.popular,
        labelId: '',
        topicId: '',
        ...filters,
      },

      fetchApp: (replace = false) => load(askFeed, replace),
      fetchAppByTopic: () => load(topicApps(get().filters.topicId)),

      // With replace the direction does not matter: the list is loaded from its start.
      fetchFollowApp: ({ replace = false, pageDirection = OLDER } = {}) =>
        pageDirection === NEWER && !replace ? fetchNewerFollowed() : load(askFollowed, replace),

      fetchGalleryApp: async collectionId => {
        if (!collectionId) return
        await load(async () => {
          const reply = await collectionApps(collectionId)
          if (reply.data) set({ collectionName: reply.data.collectionName })
          return reply
        })
      },

      setLabelId: labelId => changeFilters({ labelId }),
      setSortType: sortType => changeFilters({ sortType }),

      // Cancels first, so that no running request writes into the emptied list. Inited needs its
      // own set, because write never turns it off.
      resetData: () => {
        cancel()
        apps.reset()
        set({ inited: false })
      },

      updateAppLists: patch => set(patch),

      // Gives undefined for an app that is not listed and asks the server just for incomplete
      // ones. A lost request and a refused one both end in undefined, with the card left as it
      // was.
      getAppDetail: async pubId => {
        const app = get().list.find(({ id }) => id === pubId)
        if (!app || isComplete(app)) return app
        const { code, data } = await publicationApi
          .getUserApplication(pubId, {}, false)
          .catch(() => NO_ANSWER)
        if (code !== 0 || !data) return undefined
        // The trace info comes from the card, as the resource in the reply takes the place of the
        // card's own.
        const { aiRecTraceInfo } = app.resource
        const whole = normalizeAppItem({ ...data, resource: { ...data.resource, aiRecTraceInfo } })
        set(({ list }) => ({
          list: list.map(other => (other.id === pubId ? { ...other, ...whole } : other)),
        }))
        return whole
      },
    }
  })
}

/**
 * The code is not 0, so a lost request takes the same way out as a refused one.
 */
const NO_ANSWER = { code: -1, data: undefined }
