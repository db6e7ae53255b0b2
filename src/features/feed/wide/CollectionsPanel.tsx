/*
 * Lists collections page by page, one row each, from a store that belongs to this panel. The panel
 * measures its own width once for all rows and hands each the same columns, card width and
 * exposure, so cards line up from row to row. PagedItems chooses between skeleton, empty view and
 * rows, and asks for more.
 */
import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { AppWallSkeleton } from '#/domain/apps/lists/AppWall'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import { useFeedExposure } from '#/domain/apps/lists/useFeedExposure'
import { useWallRoom } from '#/domain/apps/lists/useWallRoom'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { CollectionRow } from './CollectionRow'
import styles from './CollectionsPanel.module.css'
import { createCollections } from './createCollections'

/** Groups of apps that somebody has put together, each in a row of its own. */
export function CollectionsPanel({ onAllApps }: { onAllApps: () => void }) {
  // The function itself is passed, so React calls it once per mount and not on each render.
  const [store] = useState(createCollections)
  const { list, loadMore } = useStore(store)
  const room = useWallRoom<HTMLDivElement>()
  const exposure = useFeedExposure({ origin: 'collection', followsLatest: false })

  useEffect(() => {
    // HomePage keeps this panel in an Activity, which runs effects again whenever it is shown.
    // Without the check each return to the tab would load a further page. The list is read from
    // the store so that it need not be a dependency.
    if (store.getState().list.items.length === 0) void loadMore()
  }, [store, loadMore])

  // Collections without apps get no row. The button to all apps waits until no further page is
  // left, so that it stands at the true end.
  return (
    <div ref={room.ref} className={styles.panel}>
      <PagedItems
        list={list}
        loadMore={() => void loadMore()}
        skeleton={<CollectionsSkeleton />}
        empty={<ErrorView type={ErrorViewType.POST_EMPTY} />}
      >
        {collections => (
          <>
            {collections.map(
              collection =>
                collection.pubRespList?.length > 0 && (
                  <CollectionRow
                    key={collection.id}
                    collection={collection}
                    columns={room.columns}
                    cardWidth={room.cardWidth}
                    exposure={exposure}
                  />
                ),
            )}
            {!list.hasMore && (
              <Button
                type="secondary"
                size="large"
                icon="base-arrowRight"
                iconPosition="right"
                onClick={onAllApps}
                className={styles.all}
              >
                {i18n.get('Homepage_Collection_Viewallapps')}
              </Button>
            )}
          </>
        )}
      </PagedItems>
    </div>
  )
}

/**
 * Two rows stand for the first page, each a name above one line of cards.
 */
const CollectionsSkeleton = () => (
  <>
    {repeat(2, index => (
      <div key={index}>
        <div className={styles.name}>
          <Skeleton width={260} height={14} isStill />
        </div>
        <AppWallSkeleton rows={1} />
      </div>
    ))}
  </>
)
