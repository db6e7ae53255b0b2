import { createStore, useStore } from 'zustand'
import type { ApiResponse } from '#/foundation/api/records/common'
import { requestCache } from '#/foundation/net/requestCache'
import { changeClock } from './changeClock'
import { watchUser } from './currentUser'
import { optimistic } from './optimistic'

/** When a change happens that the server hasn't answered yet: after all that it has sent. */
const UNANSWERED = Number.POSITIVE_INFINITY

/** A new value, or a number that was counted. */
type Change = { field: string; at: number } & ({ to: unknown } | { by: number })

/** By kind and id, in the order in which they happened. */
type Changes = { [key: string]: readonly Change[] | undefined }

const NO_CHANGES: Changes = {}
const store = createStore<{ changes: Changes; removed: ReadonlySet<string> }>()(() => ({
  changes: NO_CHANGES,
  removed: new Set(),
}))

/** For the next user, who has other likes and follows. What is gone is gone for them, too. */
export const forgetChanges = (): void => store.setState({ changes: NO_CHANGES })

/** Calls the listener after each change of a record, of whatever kind. */
export const onRecordChange = (listener: () => void): (() => void) =>
  store.subscribe(({ changes }) => changes !== NO_CHANGES && listener())

interface KeptChanges {
  time: number
  changes: Changes
  removed: string[]
}

/** For lists that come back after a reload: they are as the server sent them before these changes. */
export const keptChanges = {
  read(): KeptChanges {
    const { changes, removed } = store.getState()
    // What the server hasn't answered may not have happened.
    const settled = Object.entries(changes).map(([key, all = []]) => [
      key,
      all.filter(({ at }) => at !== UNANSWERED),
    ])
    return { time: changeClock.now(), changes: Object.fromEntries(settled), removed: [...removed] }
  },

  restore({ time, changes, removed }: KeptChanges): void {
    changeClock.set(time)
    store.setState({ changes, removed: new Set(removed) })
  },
}

interface Options<Item, ItemId> {
  /** Tells the records from others with the same id. */
  kind: string
  getId: (item: Item) => ItemId
  /** Which number follows which yes or no, as the hearts of an app follow the user's own. */
  totals?: { [Field in keyof Item]?: keyof Item }
}

/**
 * What has happened to records since the server sent them. Lists and pages keep what they were sent; the changes are
 * kept here, once, and laid over each record where it is drawn. So every screen shows them, and none needs to be told.
 *
 *     export const livePosts = createLiveRecords({
 *       kind: 'post',
 *       getId: ({ id }: LivePost) => id,
 *       totals: { isLiked: 'likeTotal' },
 *     })
 *     export const usePost = <Post extends LivePost>(post: Post) => useLiveRecord(livePosts, post)
 *
 * The type of a kind names its id and the fields that change. An answer of the server that was asked for after a change
 * contains it, and is left as it is.
 */
export function createLiveRecords<Item extends object, ItemId extends string>({
  kind,
  getId,
  totals = {},
}: Options<Item, ItemId>) {
  const keyOfId = (id: ItemId) => `${kind}-${id}`
  const keyOf = (item: Item) => keyOfId(getId(item))

  function write(id: ItemId, next: (earlier: readonly Change[]) => readonly Change[]): void {
    const key = keyOfId(id)
    store.setState(({ changes }) => ({ changes: { ...changes, [key]: next(changes[key] ?? []) } }))
  }

  function setField(id: ItemId, field: string, to: unknown, at: number): void {
    // What happened to the field before is of no interest any more.
    write(id, earlier => [...earlier.filter(change => change.field !== field), { field, to, at }])
  }

  function layOver<Shown extends Item>(item: Shown, changes: readonly Change[] = []): Shown {
    const date = changeClock.dateOf(item)
    const newer = changes.filter(({ at }) => at > date)
    if (newer.length === 0) return item
    const fields = { ...item } as { [field: string]: unknown }
    // What the server has left out stays unknown.
    const count = (field: string | undefined, by: number) => {
      if (field && fields[field] !== undefined) fields[field] = Math.max(0, Number(fields[field]) + by)
    }
    for (const change of newer) {
      if ('by' in change) count(change.field, change.by)
      else if (fields[change.field] !== change.to) {
        fields[change.field] = change.to
        count((totals as { [field: string]: string | undefined })[change.field], change.to ? 1 : -1)
      }
    }
    // The copy may come here again, from the screen that it was handed to.
    const dates = newer.map(({ at }) => at).filter(Number.isFinite)
    return changeClock.withDate(fields as Shown, Math.max(date, ...dates))
  }

  const read = <Shown extends Item>(item: Shown): Shown =>
    layOver(item, store.getState().changes[keyOf(item)])

  return {
    keyOf,
    layOver,

    /** The record as it is now. Views use `useLiveRecord`. */
    read,

    /** The records that are left, as they are now. */
    readAll: <Shown extends Item>(items: readonly Shown[]): Shown[] =>
      items.filter(item => !store.getState().removed.has(keyOf(item))).map(read),

    /** Something is no longer as it was, and the server knows. */
    set(id: ItemId, fields: Partial<Item>): void {
      const at = accept()
      for (const [field, to] of Object.entries(fields)) setField(id, field, to, at)
    },

    /** Something has happened once more, and the server has counted it. */
    add(id: ItemId, counts: { [Field in keyof Item]?: number }): void {
      const at = accept()
      for (const [field, by] of Object.entries(counts))
        write(id, earlier => [...earlier, { field, by: Number(by), at }])
    },

    /** The record is gone, and leaves all lists. */
    remove(id: ItemId): void {
      accept()
      store.setState(({ removed }) => ({ removed: new Set(removed).add(keyOfId(id)) }))
    },

    /** Shows a change of the user's at once and asks the server, as `optimistic` does. Answers whether it took. */
    async change<Field extends Extract<keyof Item, string>>(
      item: Item,
      field: Field,
      to: Item[Field],
      send: (value: Item[Field]) => Promise<ApiResponse<unknown>>,
    ): Promise<boolean> {
      const id = getId(item)
      const isSameUser = watchUser()
      const isAccepted = await optimistic<Item[Field]>({
        key: `${keyOfId(id)}-${field}`,
        from: read(item)[field],
        to,
        show: value => setField(id, field, value, UNANSWERED),
        send,
      })
      if (!isSameUser()) return false
      const at = accept()
      write(id, changes => changes.map(change => (change.field === field ? { ...change, at } : change)))
      return isAccepted
    },
  }
}

/** Later answers contain the change. Those that were kept before do not. */
function accept(): number {
  void requestCache.clear()
  return changeClock.tick()
}

type LiveRecords<Item extends object> = Pick<
  ReturnType<typeof createLiveRecords<Item, string>>,
  'keyOf' | 'layOver'
>

/** The record as it is now, and as it becomes. */
export function useLiveRecord<Item extends object, Shown extends Item | undefined>(
  { keyOf, layOver }: LiveRecords<Item>,
  item: Shown,
): Shown {
  const changes = useStore(store, ({ changes }) => item && changes[keyOf(item)])
  return item && layOver(item, changes)
}

/** The records of a list that are left. Each is still as the server sent it: what draws it uses `useLiveRecord`. */
export function useRemaining<Item extends object, Shown extends Item>(
  { keyOf }: LiveRecords<Item>,
  items: readonly Shown[],
): readonly Shown[] {
  const removed = useStore(store, state => state.removed)
  return removed.size === 0 ? items : items.filter(item => !removed.has(keyOf(item)))
}

/** The same for those that are as wanted by now. */
export function useMatching<Item extends object, Shown extends Item>(
  { keyOf, layOver }: LiveRecords<Item>,
  items: readonly Shown[],
  isWanted: (item: Shown) => boolean,
): Shown[] {
  const changes = useStore(store, state => state.changes)
  return items.filter(item => isWanted(layOver(item, changes[keyOf(item)])))
}
