/*
 * Draws a row of tabs of which the caller holds the open one. Clicks and keys both report through
 * `onChange`, and the new `activeKey` then marks the tab and scrolls it towards the middle. Only
 * the open tab can be reached with the Tab key; arrows, Home and End move on from there, opening a
 * tab and focusing it in one go.
 */
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import styles from './Tabs.module.css'

interface TabItem<Key extends string> {
  key: Key
  label: ReactNode
  /** Shows a red dot beside the label. */
  hasDot?: boolean
}

interface TabsProps<Key extends string> {
  items: readonly TabItem<Key>[]
  activeKey: Key
  onChange: (key: Key) => void
  'aria-label'?: string
  className?: string
}

/** Words in a row with a moon under the open one. The panel they switch belongs to the caller. */
export function Tabs<Key extends string>({ items, activeKey, onChange, className, ...rest }: TabsProps<Key>) {
  const listRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const list = listRef.current
    const tab = list?.querySelector<HTMLElement>('[aria-selected="true"]')
    // A row that fits has nothing to scroll.
    if (!list || !tab || list.scrollWidth <= list.clientWidth) return
    // Measured on screen, so it already counts what has been scrolled. A tab of 80 px that starts
    // 300 px into a list of 400 px should start at 160, so the list scrolls by 140.
    const offset = tab.getBoundingClientRect().left - list.getBoundingClientRect().left
    list.scrollBy({ left: offset - (list.clientWidth - tab.clientWidth) / 2, behavior: smoothScroll() })
  }, [activeKey])

  function moveByKey(event: KeyboardEvent<HTMLDivElement>) {
    // In a right-to-left row the next tab stands to the left, so the arrows swap their steps.
    const isRtl = getComputedStyle(event.currentTarget).direction === 'rtl'
    const last = items.length - 1
    const index = items.findIndex(item => item.key === activeKey)
    const targets: Record<string, number> = {
      ArrowRight: index + (isRtl ? -1 : 1),
      ArrowLeft: index + (isRtl ? 1 : -1),
      Home: 0,
      End: last,
    }
    // Other keys leave here, before `preventDefault`, and keep their usual effect.
    const target = targets[event.key]
    if (target === undefined) return
    event.preventDefault()
    // Wraps round at both ends: of four tabs, -1 becomes 3 and 4 becomes 0.
    const next = (target + items.length) % items.length
    onChange(items[next].key)
    // The buttons stand in the order of `items`, so the same index finds the right one.
    listRef.current?.querySelectorAll<HTMLElement>('[role="tab"]')[next]?.focus()
  }

  return (
    <div
      {...rest}
      ref={listRef}
      role="tablist"
      className={classNames(styles.tabs, className)}
      onKeyDown={moveByKey}
    >
      {items.map(({ key, label, hasDot }) => (
        <button
          key={key}
          type="button"
          role="tab"
          aria-selected={key === activeKey}
          aria-description={hasDot ? i18n.get('Common_New_Tag') : undefined}
          tabIndex={key === activeKey ? 0 : -1}
          className={styles.tab}
          onClick={() => onChange(key)}
        >
          {/* The unseen bold copy holds the width, so that nothing moves when a tab opens. */}
          <span className={styles.label} data-text={typeof label === 'string' ? label : undefined}>
            {label}
          </span>
          {hasDot && <RedDot className={styles.dot} />}
        </button>
      ))}
    </div>
  )
}
