import type { PagedList } from '#/foundation/state/pagedList'

/** Whether a list shows what the server gave it, and not only that it is on its way. */
export const isLoaded = (list: PagedList<unknown>): boolean => list.next.pageNum > 1
