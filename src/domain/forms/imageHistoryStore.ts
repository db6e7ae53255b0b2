/*
 * Keeps the signed-in user's recent pictures in a store, loaded page by page. The paging logic
 * works directly on the store's state through a pair of adapters, so the list, its loading flag
 * and its position live in one place. Uploads, a refreshed user and a change of user each start a
 * new load. Answers that arrive after the user has changed are kept from the caller, and a late
 * deletion leaves the new user's list alone.
 */
import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import { useUserStore } from '#/account/useUserStore'
import { recentImageApi } from '#/foundation/api/recentImageApi'
import type { Id } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import { authEvents } from '#/foundation/events/authEvents'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

type ImageHistory = {
  /** The user's uploads, the last used one first. */
  data: RecentImage[]
  loading: boolean
  hasHistory: boolean
  firstDataId: Id
} & Omit<PagedList<RecentImage>, 'items' | 'isLoading'>

type ImageHistoryStore = ImageHistory & {
  /** Loads the first page, or the next one; answers the whole list, or nothing when it did not run or failed. */
  updateImageHistory: (isLoadMore?: boolean) => Promise<RecentImage[] | undefined>
  /** Moves a picture to the top; answers the server's code. */
  resetImageHistory: (recentId: Id, isRefreshSkipped?: boolean) => Promise<number | undefined>
  deleteImageHistory: (ids: Id | Id[], onSuccess?: () => void, onFailure?: () => void) => Promise<void>
  reset: () => void
}

/**
 * The fields that follow from the list, always set together so that they cannot disagree. An empty
 * list has '' as its first id.
 */
const listState = (data: RecentImage[]) => ({
  data,
  hasHistory: data.length > 0,
  firstDataId: data[0]?.id ?? '',
})

/**
 * Translates the paging's names into the store's: `items` becomes `data`, `isLoading` becomes
 * `loading`.
 */
const pageState = ({ items, isLoading, ...paging }: PagedList<RecentImage>): ImageHistory => ({
  ...listState(items),
  ...paging,
  loading: isLoading,
})

const logFailure = (error: unknown) =>
  logger.error(LogCategory.APP_BUILD, 'The recent pictures could not be updated', error)

/**
 * Already resolved at the start, so that waiting before any load does not hang.
 */
let latestLoad = Promise.resolve()
/** Resolves once the user's latest pictures are there, or can't be had. */
export const whenHistoryKnown = (): Promise<void> => latestLoad

export const imageHistoryStore = create<ImageHistoryStore>()((set, get) => {
  const pages = pagedList<RecentImage>({
    read: () => {
      const { data, loading, next, hasMore, isFailed } = get()
      return { items: data, isLoading: loading, next, hasMore, isFailed }
    },
    write: list => set(pageState(list)),
    request: ({ lastValue }) => recentImageApi.list(lastValue),
  })

  return {
    ...pageState(emptyList()),

    updateImageHistory: async (isLoadMore = false) => {
      const { loading, hasMore } = get()
      // A call during a load is dropped, not queued; so is one for more when there is no more.
      if (!useUserStore.getState().getIsLogin() || loading || (isLoadMore && !hasMore)) return undefined
      // Must be taken before the wait, to notice a change of user during it.
      const isSameUser = watchUser()
      latestLoad = isLoadMore ? pages.loadMore() : pages.refresh()
      await latestLoad
      return isSameUser() && !get().isFailed ? get().data : undefined
    },

    resetImageHistory: async (recentId, isRefreshSkipped = false) => {
      if (!useUserStore.getState().getIsLogin()) return undefined
      try {
        const { code } = await recentImageApi.moveToTop(recentId)
        // Reloads whatever the code was, and waits for it before answering.
        if (!isRefreshSkipped) await get().updateImageHistory()
        return code
      } catch (error) {
        logFailure(error)
        return undefined
      }
    },

    deleteImageHistory: async (ids, onSuccess, onFailure) => {
      const deletedIds = [ids].flat()
      const isSameUser = watchUser()
      try {
        const { code } = await recentImageApi.remove(deletedIds)
        // Thrown so that a refusal by the server takes the same path as a failed request.
        if (code !== 0) throw new Error(`The server answered ${code}`)
      } catch (error) {
        logFailure(error)
        onFailure?.()
        return
      }
      // Reads the list only now, so that pictures which arrived during the request are kept.
      // `onSuccess` runs even if the user has changed.
      if (isSameUser()) set(listState(get().data.filter(({ id }) => !deletedIds.includes(id))))
      onSuccess?.()
    },

    reset: pages.reset,
  }
})

const update = () => void imageHistoryStore.getState().updateImageHistory()
contentEvents.on('fileUploaded', update)
authEvents.on('userRefreshed', update)
// Emptied first: for somebody signed out the update does nothing, and the former user's pictures
// would stay.
onUserChange(() => {
  imageHistoryStore.getState().reset()
  update()
})
