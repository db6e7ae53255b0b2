import type { Id } from '#/foundation/api/records/common'

/** Puts items back between the neighbours that they had in `before`, whatever has come or gone since. */
export function putBack<Item extends { id: Id }>(
  items: Item[],
  before: Item[],
  ids: ReadonlySet<Id>,
): Item[] {
  const result = [...items]
  const placeOf = (item?: Item) => result.findIndex(({ id }) => id === item?.id)
  const isThere = (item: Item) => placeOf(item) >= 0
  before.forEach((item, index) => {
    if (!ids.has(item.id) || isThere(item)) return
    const previous = before.slice(0, index).findLast(isThere)
    const next = before.slice(index + 1).find(isThere)
    result.splice(previous || !next ? placeOf(previous) + 1 : placeOf(next), 0, item)
  })
  return result
}
