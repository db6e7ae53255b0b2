/*
 * Draws a row of label tabs over one pane per list in the store, and keeps the open label and the
 * page's address in step. Tabs and swipes both go through openLabel, which opens the label in the
 * store and then writes it to the address. On entry the store is begun first and the address is
 * written after that, if a label was asked for. Panes of other labels are hidden, not unmounted.
 */
import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { type StoreApi, useStore } from 'zustand'
import type { LabelledList } from '#/domain/apps/lists/createLabelledList'
import type { Id } from '#/foundation/api/records/common'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { useSwipe } from '#/ui-kit/hooks/useSwipe'
import styles from './LabelledPanes.module.css'
import { openLabel } from './openLabel'

interface PaneContent {
  labelId: Id
  isOpen: boolean
  /** What scrolls the pane. */
  scrollRef: RefObject<HTMLDivElement | null>
}

interface LabelledPanesProps<Item> {
  store: StoreApi<LabelledList<Item>>
  /** The label that the page was entered with. */
  entered?: Id
  /** The page's address. */
  path: string
  /** Of each pane. */
  className?: string
  renderPane: (pane: PaneContent) => ReactNode
}

/** What fills a page of labels: a tab for each, and below it a list that keeps its place. */
export function LabelledPanes<Item>({
  store,
  entered,
  path,
  className,
  renderPane,
}: LabelledPanesProps<Item>) {
  // Subscribes to the whole store, so select() works with the state of the latest render.
  const state = useStore(store)
  const { labels, activeId, areLabelsFailed, lists, loadLabels } = state
  const panesRef = useRef<HTMLDivElement>(null)
  const select = (labelId: Id) => openLabel(state, labelId, path)

  useEffect(() => void start(store, path, entered), [store, path, entered])
  // The list stands without its labels meanwhile.
  useOnline(() => areLabelsFailed && void loadLabels())
  useSwipe(panesRef, direction => {
    // Follows the reading direction. A swipe to the left gives 1 in a left-to-right page and -1 in
    // a right-to-left one; a swipe to the right gives the opposite.
    const step = (direction === 'left') !== (document.dir === 'rtl') ? 1 : -1
    // Past either end the index has no label, so next is undefined and the swipe does nothing:
    // from the first of three labels, 0 - 1 is -1.
    const next = labels[labels.findIndex(({ id }) => id === activeId) + step]
    if (next) select(next.id)
  })

  return (
    <>
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={select}
          className={styles.tabs}
        />
      )}
      <div ref={panesRef} className={styles.panes}>
        {Object.keys(lists).map(labelId => (
          <Pane
            key={labelId}
            labelId={labelId}
            labelName={labels.find(({ id }) => id === labelId)?.name}
            isOpen={labelId === activeId}
            className={className}
            renderPane={renderPane}
          />
        ))}
      </div>
    </>
  )
}

/** The page may be entered with a label. */
async function start<Item>(
  { getState }: StoreApi<LabelledList<Item>>,
  path: string,
  wanted?: Id,
): Promise<void> {
  // The label can be settled only after begin() is done, so nothing is written to the address
  // before.
  await getState().begin(wanted)
  // The state is read anew, because the snapshot from before the wait is out of date. The address
  // gets the label that is active now, which need not be the wanted one. Without a wanted label it
  // is left alone.
  if (wanted) openLabel(getState(), getState().activeId, path)
}

interface PaneProps extends Pick<LabelledPanesProps<unknown>, 'className' | 'renderPane'> {
  labelId: Id
  labelName?: string
  isOpen: boolean
}

function Pane({ labelId, labelName, isOpen, className, renderPane }: PaneProps) {
  // Each pane owns its scroll element and passes it to renderPane, so the lists do not share a
  // scroll position.
  const scrollRef = useRef<HTMLDivElement>(null)
  return (
    <div
      ref={scrollRef}
      role="tabpanel"
      aria-label={labelName}
      hidden={!isOpen}
      className={classNames(styles.pane, className)}
      data-label-id={labelId || 'All'}
      data-label-name={labelName}
    >
      {renderPane({ labelId, isOpen, scrollRef })}
    </div>
  )
}
