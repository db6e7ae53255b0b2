import type { Id } from '#/foundation/api/records/common'
import { watchUser } from '#/foundation/state/currentUser'
import type { PagedList, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'

type Options<Item> = Parameters<typeof pagedList<Item>>[0]

/**
 * Brings the beginning of a list up to date and leaves what was loaded after it, so that nobody loses their place.
 * `refresh` loads the whole list anew; that is needed when more has changed than one page shows.
 */
export async function updateStart<Item extends { id: Id }>(
  { read, write, request }: Options<Item>,
  refresh: () => Promise<void>,
): Promise<void> {
  if (!isLoaded(read())) return
  const isSameUser = watchUser()
  // The list that is there stays good enough without an answer.
  const reply = await request({ lastValue: '', pageNum: 1 }).catch(() => undefined)
  if (!isSameUser() || reply?.code !== 0 || !reply.data) return

  const { list: start, page } = reply.data
  const list: PagedList<Item> = read()
  if (!page?.hasMore) return write({ ...list, items: start, hasMore: false })
  const end = list.items.findIndex(({ id }) => id === start.at(-1)?.id)
  if (end < 0) return refresh()
  const startIds = new Set(start.map(({ id }) => id))
  write({ ...list, items: [...start, ...list.items.slice(end + 1).filter(({ id }) => !startIds.has(id))] })
}
