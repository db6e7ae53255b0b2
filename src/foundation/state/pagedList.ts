import type { ApiResponse, ListPage } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from './currentUser'

/** A list that the server hands out page by page, as it stands in a store's state. */
export interface PagedList<Item> {
  items: Item[]
  next: PageCursor
  hasMore: boolean
  isLoading: boolean
  /** The last request failed; `loadMore` asks for the same page again. */
  isFailed: boolean
}

/** Goes into the query of a list request as it is. */
export interface PageCursor {
  lastValue: string
  pageNum: number
}

interface Options<Item> {
  read: () => PagedList<Item>
  write: (list: PagedList<Item>) => void
  request: (cursor: PageCursor) => Promise<Reply<Item>>
  /** What makes an item the same on two pages. Default: its `id`. */
  getId?: (item: Item) => unknown
}

/** Some lists come without `page`: they have one page only. */
type Reply<Item> = ApiResponse<Pick<ListPage<Item>, 'list'> & Partial<ListPage<Item>>>

const FIRST_PAGE: PageCursor = { lastValue: '', pageNum: 1 }

export function emptyList<Item>(): PagedList<Item> {
  return { items: [], next: FIRST_PAGE, hasMore: true, isLoading: false, isFailed: false }
}

/**
 * The actions of a paged list, for use inside a store:
 *
 *     const useLabelPosts = create<LabelPosts>()((set, get) => {
 *       const posts = pagedList({
 *         read: () => get().posts,
 *         write: posts => set({ posts }),
 *         request: cursor => postApi.getPostList({ labelId: get().labelId, ...cursor }),
 *       })
 *       return {
 *         labelId: '',
 *         posts: emptyList<Post>(),
 *         loadMore: posts.loadMore,
 *         setLabelId: labelId => {
 *           set({ labelId })
 *           return posts.restart()
 *         },
 *       }
 *     })
 *
 * One request runs at a time. A reply that belongs to an earlier query or user is dropped.
 */
export function pagedList<Item>({ read, write, request, getId = idOf }: Options<Item>) {
  let running: { done: Promise<void> } | undefined

  const change = (part: Partial<PagedList<Item>>) => write({ ...read(), ...part })

  function load(cursor: PageCursor): Promise<void> {
    const run = { done: Promise.resolve() }
    running = run
    change({ isLoading: true, isFailed: false })
    run.done = fetchPage(cursor, () => running === run)
    return run.done
  }

  async function ask(cursor: PageCursor): Promise<Reply<Item> | undefined> {
    try {
      return await request(cursor)
    } catch (error) {
      // The connection's own failures come without an error and are known already. What was cancelled is not missed.
      if (error instanceof Error && error.name !== 'AbortError')
        logger.error(LogCategory.UTIL, 'a page could not be read', error)
      return undefined
    }
  }

  async function fetchPage(cursor: PageCursor, isCurrent: () => boolean): Promise<void> {
    const isSameUser = watchUser()
    const reply = await ask(cursor)
    if (!isCurrent()) return
    running = undefined
    if (!isSameUser()) return change({ isLoading: false })
    if (reply?.code !== 0 || !reply.data) return change({ isLoading: false, isFailed: true })

    const { list, page } = reply.data
    const earlier = cursor === FIRST_PAGE ? [] : read().items
    write({
      items: withoutRepeats([...earlier, ...list], getId),
      next: { lastValue: page?.lastValue ?? '', pageNum: cursor.pageNum + 1 },
      hasMore: page?.hasMore ?? false,
      isLoading: false,
      isFailed: false,
    })
  }

  return {
    /** Begins anew, for another query or user. What was shown goes at once. */
    restart(): Promise<void> {
      write(emptyList())
      return load(FIRST_PAGE)
    },

    /** Asks for the first page again and shows the old items until it is there. */
    refresh: () => load(FIRST_PAGE),

    /** Loads the next page, or the failed one again. Does nothing at the end of the list. */
    loadMore(): Promise<void> {
      if (running) return running.done
      const { items, next, hasMore, isFailed } = read()
      if (hasMore) return load(next)
      // It was empty, and whoever wanted to see whether it still is had no answer.
      return isFailed && items.length === 0 ? load(FIRST_PAGE) : Promise.resolve()
    },

    /** Empties the list; a reply that is still on its way is dropped. */
    reset(): void {
      running = undefined
      write(emptyList())
    },
  }
}

function idOf(item: unknown): unknown {
  return (item as { id?: unknown }).id
}

function withoutRepeats<Item>(items: Item[], getId: (item: Item) => unknown): Item[] {
  const seen = new Set<unknown>()
  return items.filter(item => {
    const id = getId(item)
    if (id === undefined) return true
    if (seen.has(id)) return false
    seen.add(id)
    return true
  })
}
