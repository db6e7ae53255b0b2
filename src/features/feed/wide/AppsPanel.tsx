import { type RefObject, useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { TrackClickClass } from '#/foundation/markers'
import { splashGone } from '#/foundation/pageServices/firstScreenShown'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { useAppListStore } from '../apps/useAppListStore'
import { nameOfAppSort } from '../model/appSort'
import styles from './AppsPanel.module.css'
import { FilterSkeleton } from './FilterSkeleton'

const AppFilter = createLazyComponent(
  async () => {
    await splashGone()
    return { default: (await import('./AppFilter')).AppFilter }
  },
  undefined,
  <FilterSkeleton />,
)

interface AppsPanelProps {
  /** What scrolls the page. */
  scrollRef: RefObject<HTMLElement | null>
  /** Another filter was chosen. */
  onFilter: () => void
}

/** All published apps, as the filter above them says. */
export function AppsPanel({ scrollRef, onFilter }: AppsPanelProps) {
  const { list, page, filters, loading, isFailed, inited, fetchApp } = useAppListStore(state => state)
  const userId = useUserStore(({ userState }) => userState.userId)

  // What was asked for before the page knew its user is dropped: it is asked for again in their name.
  useEffect(() => {
    if (!inited) void fetchApp(true)
  }, [inited, fetchApp, userId])

  return (
    <>
      <div className={styles.filter}>
        <AppFilter onFilter={onFilter} />
      </div>
      <AppWall
        data={list}
        page={page}
        isLoading={loading}
        isFailed={isFailed}
        loadMore={() => void fetchApp()}
        scrollRef={scrollRef}
        origin={nameOfAppSort(filters.sortType)}
        cardClass={TrackClickClass.APP_CARD}
        createClass={TrackClickClass.APP_RUN}
      />
    </>
  )
}
