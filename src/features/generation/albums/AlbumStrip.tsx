/*
 * Shows a strip of cards from a LabelledList store, with tabs for its labels and a first button
 * for a custom choice. The store holds labels, the active label and one paged list per label; this
 * component starts it, asks for more as the end of the strip comes into view, and retries. What a
 * card looks like is left to renderCard, usually by way of AlbumCard, whose aria-pressed the strip
 * relies on to find the chosen one.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { type StoreApi, useStore } from 'zustand'
import type { LabelledList } from '#/domain/apps/lists/createLabelledList'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { emptyList } from '#/foundation/state/pagedList'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { scrollToMiddle } from '#/ui-kit/lists/scrollToMiddle'
import styles from './AlbumStrip.module.css'

const SKELETONS = ['a', 'b', 'c', 'd']

interface AlbumStripProps<Item> {
  store: StoreApi<LabelledList<Item>>
  /** Opens with the album, if it is there. */
  startLabel?: Id
  /** One of them is being made. */
  isBusy: boolean
  /** The first card, for wishes of one's own. `picture` shows what these were. */
  custom: { icon: IconSource; picture?: string; isChosen: boolean; onPress: () => void }
  /** The chosen card moves into the middle. */
  chosenId?: Id
  /**
   * Its results go straight into the strip, so each card must bring its own React key.
   */
  renderCard: (item: Item, index: number) => ReactNode
  /** What a label without cards says. */
  empty: string
}

/** Small cards in a row under a result, in tabs of labels. */
export function AlbumStrip<Item>(props: AlbumStripProps<Item>) {
  const { store, startLabel, isBusy, custom, chosenId, renderCard, empty } = props
  const { labels, activeId, areLabelsFailed, lists, begin, open, loadLabels, loadMore } = useStore(store)
  // A label whose list is not in the store yet is treated as an empty list.
  const { items, hasMore, isLoading, isFailed } = lists[activeId] ?? emptyList<Item>()
  const stripRef = useRef<HTMLDivElement>(null)
  const hasItems = items.length > 0
  // Undefined until there are cards. When they arrive it changes to chosenId, and that makes the
  // effect below run with the card in place; with chosenId itself it would have run once over an
  // empty strip.
  const chosen = hasItems ? chosenId : undefined
  // Switched off during a load, so that a page isn't asked for twice, and after a failure, where
  // the next try is left to the retry button.
  const sentinel = useLoadMoreSentinel(
    () => void loadMore(activeId),
    hasItems && hasMore && !isLoading && !isFailed,
  )

  useEffect(() => void begin(startLabel), [begin, startLabel])
  // The cards stand without their labels meanwhile.
  useOnline(() => areLabelsFailed && void loadLabels())

  // Labels and cards fail separately, but share one button. The cards are asked for each time, the
  // labels only if they are missing.
  function retry() {
    if (areLabelsFailed) void loadLabels()
    void loadMore(activeId)
  }

  // Looks for aria-pressed instead of an id. The custom button doesn't set that attribute, so it
  // is never taken for the chosen card.
  useEffect(() => {
    const strip = stripRef.current
    const card = chosen !== undefined && strip?.querySelector('[aria-pressed="true"]')
    if (strip && card) scrollToMiddle(strip, card)
  }, [chosen])

  // While isBusy holds, clicks are stopped in the capture phase, before a tab or card gets them.
  // Disabling the buttons instead could cost the pressed one its focus.
  return (
    <section
      data-album
      className={classNames(styles.album, isBusy && styles.busy)}
      aria-busy={isBusy}
      // The pressed card keeps the focus.
      onClickCapture={event => isBusy && event.stopPropagation()}
    >
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={open}
          className={styles.tabs}
        />
      )}
      <div ref={stripRef} className={styles.strip}>
        <button
          type="button"
          className={classNames(styles.custom, custom.isChosen && styles.chosen)}
          onClick={custom.onPress}
        >
          {custom.picture && <img src={custom.picture} alt="" className={styles.own} />}
          <SvgIcon icon={custom.icon} size={24} />
          {i18n.get('Custom_Title')}
        </button>
        {items.map(renderCard)}
        {!hasItems &&
          !isFailed &&
          (hasMore ? (
            SKELETONS.map(key => <Skeleton key={key} shape="picture" width={72} height={96} />)
          ) : (
            <p className={styles.empty}>{empty}</p>
          ))}
        {isFailed && <FailureLine onRetry={retry} className={styles.failure} />}
        {sentinel}
      </div>
    </section>
  )
}

interface AlbumCardProps {
  label: string
  isChosen: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * aria-pressed does two jobs: it tells assistive technology about the choice, and AlbumStrip finds
 * the card to scroll to by it. The label replaces the children as the button's accessible name, so
 * it has to say what the picture shows.
 */
export function AlbumCard({ label, isChosen, onPress, children }: AlbumCardProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-pressed={isChosen}
      className={classNames(styles.card, isChosen && styles.chosen)}
      onClick={onPress}
    >
      {children}
    </button>
  )
}
