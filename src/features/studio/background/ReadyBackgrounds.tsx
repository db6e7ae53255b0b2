import { type ReactNode, useEffect } from 'react'
import { useStore } from 'zustand'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { BackgroundList, BackgroundTemplate } from '#/domain/apps/lists/sceneLists'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { emptyList } from '#/foundation/state/pagedList'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import styles from './ReadyBackgrounds.module.css'

const WIDTH = '300'
const SKELETONS = 12

interface ReadyBackgroundsProps {
  list: BackgroundList
  chosenId?: Id
  onChoose: (id: Id) => void
  /** Stands before the pictures of the first tab. */
  first?: ReactNode
}

/** Backgrounds that are there already, in tabs of labels. */
export function ReadyBackgrounds({ list, chosenId, onChoose, first }: ReadyBackgroundsProps) {
  const { labels, activeId, lists, open, loadLabels, loadMore } = useStore(list)
  const { items, hasMore, isLoading, isFailed } = lists[activeId] ?? emptyList<BackgroundTemplate>()
  const load = () => void loadMore(activeId)
  const sentinel = useLoadMoreSentinel(load, items.length > 0 && hasMore && !isLoading && !isFailed)

  useEffect(() => {
    open('')
    void loadLabels()
  }, [open, loadLabels])

  function renderGrid(): ReactNode {
    if (items.length > 0) {
      return (
        <>
          <div className={styles.grid}>
            {activeId === '' && first}
            {items.map(({ id, image }, index) => (
              <button
                key={id}
                type="button"
                aria-label={`${i18n.get('Background_Edit_Upload_Title')} ${index + 1}`}
                aria-pressed={id === chosenId}
                className={classNames(styles.picture, id === chosenId && styles.chosen)}
                onClick={() => onChoose(id)}
              >
                <img src={cdnImageUrl(joinStaticBase(image), { resize: WIDTH })} alt="" loading="lazy" />
              </button>
            ))}
          </div>
          {sentinel}
          <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={load} />
        </>
      )
    }
    if (isFailed) return <LoadFailure onRetry={load} />
    if (!hasMore) return <ErrorView type={ErrorViewType.BACKGROUND_EMPTY} />
    return (
      <div className={styles.grid} aria-busy="true">
        {Array.from({ length: SKELETONS }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike.
          <Skeleton key={index} shape="picture" className={styles.skeleton} />
        ))}
      </div>
    )
  }

  return (
    <div className={styles.box}>
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={open}
          className={styles.tabs}
        />
      )}
      <div key={activeId} className={styles.scroller}>
        {renderGrid()}
      </div>
    </div>
  )
}
