import { createStore } from 'zustand'
import { setSearchContext } from '#/analytics/context/searchTrackingContext'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { listOf } from '#/domain/apps/model/storedParam'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { nameOfResultSort, ResultSortType } from '#/domain/posts/model/resultSort'
import type { ListPage } from '#/foundation/api/records/common'
import type { FoundUser, Post, SearchReply } from '#/foundation/api/records/posts'
import { SearchTabType, searchApi } from '#/foundation/api/searchApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { emptyList, type PageCursor, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { syncFilterQuery } from '#/foundation/util/urlQuery'
import { buildSearchRequest, PAGE_SIZE } from './buildSearchRequest'

const SEARCH_PATH = '/search'

/** What each kind of result is shown from. */
interface Found {
  app: AppCardData
  post: PostView
  user: FoundUser
}

export type SearchTab = keyof Found

export interface SearchState {
  /** What is searched for; empty while nothing is. */
  keyword: string
  sortType: ResultSortType
  /** The kind of results that is open. */
  tab: SearchTab
  lists: { [Tab in SearchTab]: PagedList<Found[Tab]> }
  recommended: { app: AppCardData[]; post: PostView[] }
  /** How many there are in all. Unknown until the first answer. */
  totals: { app: number; user: number } | undefined

  /** Looks for something else; for nothing with an empty keyword. */
  search: (keyword: string) => void
  setSortType: (sortType: ResultSortType) => void
  openTab: (tab: SearchTab) => void
  /** Looks for the same once more, as another user. */
  reload: () => void
  /** The next page, or the one that has failed. */
  loadMore: (tab: SearchTab) => void
}

type SearchInit = Partial<Pick<SearchState, 'keyword' | 'sortType'>>

let viewCount = 0

/** Names one view of results, for the events that follow from it. */
function createViewId(): string {
  viewCount += 1
  return `${Date.now()}${viewCount % 100}`
}

/** One search: its keyword, and the apps, posts and people that were found. */
export const createSearch = ({ keyword = '', sortType = ResultSortType.popular }: SearchInit) =>
  createStore<SearchState>()((set, get) => {
    /** Grows with each new search: an answer to an earlier one says nothing about the present one. */
    let turn = 0
    /** What the server made of the keyword, for events. */
    let keywordInEnglish = ''

    const createPages = <Tab extends SearchTab>(
      tab: Tab,
      tabType: SearchTabType,
      read: (reply: SearchReply) => ListPage<Found[Tab]>,
    ) =>
      pagedList<Found[Tab]>({
        read: () => get().lists[tab],
        write: list => set(({ lists }) => ({ lists: { ...lists, [tab]: list } })),
        request: async cursor => {
          const reply = await ask(tab, tabType, cursor)
          return { ...reply, data: reply.data && read(reply.data) }
        },
      })

    // Where nothing was found, a kind's part of the answer may be missing.
    const pages = {
      app: createPages('app', SearchTabType.APP, ({ appInfo }) => ({
        ...appInfo,
        list: normalizeAppList(appInfo?.list),
      })),
      post: createPages('post', SearchTabType.POST, ({ postInfo }) => ({
        ...postInfo,
        list: toPosts(postInfo?.list),
      })),
      user: createPages('user', SearchTabType.USER, ({ userInfo }) => ({
        ...userInfo,
        list: listOf(userInfo?.list),
      })),
    }

    async function ask(tab: SearchTab, tabType: SearchTabType, { lastValue }: PageCursor) {
      const ownTurn = turn
      const { keyword, sortType } = get()
      const reply = await searchApi.search({
        ...buildSearchRequest(keyword, tabType, tab === 'user' ? ResultSortType.popular : sortType),
        [`${tab}PageData`]: { lastValue, pageSize: PAGE_SIZE },
      })
      if (reply.code === 0 && reply.data && turn === ownTurn && !lastValue) takeFirstPage(tab, reply.data)
      return reply
    }

    function takeFirstPage(tab: SearchTab, reply: SearchReply): void {
      keywordInEnglish = reply.query ?? ''
      const { recommended } = get()
      set({
        totals: { app: reply.appInfo?.page.total ?? 0, user: reply.userInfo?.page.total ?? 0 },
        recommended: {
          app: tab === 'app' ? normalizeAppList(reply.appRecommendInfo?.list) : recommended.app,
          post: tab === 'post' ? toPosts(reply.postRecommendInfo?.list) : recommended.post,
        },
      })
    }

    async function loadFirstPage(tab: SearchTab): Promise<void> {
      const ownTurn = turn
      await pages[tab].loadMore()
      if (turn === ownTurn) report(tab)
    }

    function report(tab: SearchTab): void {
      const { keyword, totals } = get()
      tracker.action.search({
        current_tab: tab,
        search_method: localStorage.getItem(STORAGE_KEYS.SEARCH_METHOD) ?? '',
        search_content: keyword,
        post_result_num: 0,
        creator_result_num: totals?.app ?? 0,
        user_result_num: totals?.user ?? 0,
        search_content_en: keywordInEnglish,
      })
      trackRecorder.saveOneTime('post_origin', 'search_result')
    }

    /** The open results are others than before. */
    function show(): void {
      const { keyword, tab, lists } = get()
      if (!keyword) return
      const id = createViewId()
      setSearchContext(keyword, id)
      contentEvents.emit('pageLabelSwitched', { page: `search.result_${tab}_${id}` })
      const { items, hasMore, isLoading } = lists[tab]
      if (items.length === 0 && hasMore && !isLoading) void loadFirstPage(tab)
    }

    /** What stood in these tabs goes, and the open one begins anew. */
    function begin(...tabs: SearchTab[]): void {
      turn += 1
      keywordInEnglish = ''
      for (const tab of tabs) pages[tab].reset()
      show()
    }

    function writeAddress(): void {
      const { keyword, sortType } = get()
      syncFilterQuery({ keyword, sortType: nameOfResultSort(sortType) }, SEARCH_PATH)
    }

    return {
      keyword,
      sortType,
      tab: 'app',
      lists: { app: emptyList(), post: emptyList(), user: emptyList() },
      recommended: { app: [], post: [] },
      totals: undefined,

      search: keyword => {
        const { keyword: present, tab, lists, loadMore } = get()
        if (keyword === present) {
          if (lists[tab].isFailed) loadMore(tab)
          return
        }
        set({
          keyword,
          sortType: ResultSortType.popular,
          totals: undefined,
          // The next search begins with the apps.
          tab: keyword ? tab : 'app',
        })
        writeAddress()
        begin('app', 'post', 'user')
      },
      setSortType: sortType => {
        if (sortType === get().sortType) return
        set({ sortType })
        writeAddress()
        begin('app', 'post')
      },
      openTab: tab => {
        set({ tab })
        show()
      },
      reload: () => begin('app', 'post', 'user'),
      loadMore: tab => void pages[tab].loadMore(),
    }
  })

const toPosts = (posts?: Post[]) => listOf(posts).map(post => normalizePostResources(post))
