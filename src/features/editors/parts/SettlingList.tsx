/*
 * Renders a keyed list in which removed entries stay for `EXIT_MS` so that their exit can be seen.
 * When a new `items` array comes in, `merge` combines it with the entries on display and marks the
 * missing ones as leaving. A timer then drops the marked ones. Keys from `keyOf` tie the old and
 * new arrays together, so they have to be unique and stable.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './SettlingList.module.css'

const EXIT_MS = 200

interface SettlingListProps<Item> {
  items: readonly Item[]
  keyOf: (item: Item) => string
  render: (item: Item) => ReactNode
  className?: string
  itemClassName?: string
}

type Entry<Item> = { item: Item; isLeaving: boolean }

/** Entries settle in when they arrive, and are still seen to leave. Those that were there at first just stand there. */
export function SettlingList<Item>(props: SettlingListProps<Item>) {
  const { items, keyOf, render, className, itemClassName } = props
  // Never updated after the first render: a key in here gets no enter class, not even when its
  // entry leaves and comes back.
  const [initial] = useState(() => new Set(items.map(keyOf)))
  const [shown, setShown] = useState(items)
  const [entries, setEntries] = useState(() => merge(items, [], keyOf))

  // Setting state while rendering makes React render again before it paints, so a removed entry
  // does not vanish for a frame. The comparison is by identity, so a fresh array with equal
  // contents just merges again.
  if (shown !== items) {
    setShown(items)
    setEntries(merge(items, entries, keyOf))
  }

  const isSomethingLeaving = entries.some(({ isLeaving }) => isLeaving)
  useEffect(() => {
    if (!isSomethingLeaving) return
    // Filters the entries of that moment, so one that came back before the timer ran out is kept.
    const timer = setTimeout(() => setEntries(all => all.filter(({ isLeaving }) => !isLeaving)), EXIT_MS)
    return () => clearTimeout(timer)
  }, [isSomethingLeaving])

  if (entries.length === 0) return null
  return (
    <div className={className}>
      {entries.map(({ item, isLeaving }) => {
        const key = keyOf(item)
        const motion = isLeaving ? styles.exit : !initial.has(key) && styles.enter
        return (
          <div key={key} inert={isLeaving} className={classNames(itemClassName, motion)}>
            {render(item)}
          </div>
        )
      })}
    </div>
  )
}

/** Who leaves keeps the place until then. */
function merge<Item>(items: readonly Item[], earlier: Entry<Item>[], keyOf: (item: Item) => string) {
  const present = new Set(items.map(keyOf))
  const entries: Entry<Item>[] = items.map(item => ({ item, isLeaving: false }))
  // Goes up through the earlier indexes, so each leaving entry lands where it stood. From [a, b,
  // c] to [a, c], b is put back at index 1 and the result is [a, b, c]. An index past the end
  // appends.
  for (const [index, { item }] of earlier.entries())
    if (!present.has(keyOf(item))) entries.splice(index, 0, { item, isLeaving: true })
  return entries
}
