/*
 * Shows the filter and, below it, the wall of apps from the app list store. The filter changes the
 * store, the store hands the new list to the wall, and the wall asks for further pages through
 * fetchApp. The filter's code comes separately, so the wall does not wait for it.
 */
import { type RefObject, useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { splashGone } from '#/foundation/pageServices/firstScreenShown'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LateErrorView } from '#/ui-kit/feedback/LateErrorView'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { useAppListStore } from '../apps/useAppListStore'
import { nameOfAppSort } from '../model/appSort'
import styles from './AppsPanel.module.css'
import { FilterSkeleton } from './FilterSkeleton'
import { useLabelChoice } from './useLabelChoice'

const AppFilter = createLazyComponent(
  async () => {
    // The import does not begin until this resolves, so the filter's code is not asked for before
    // then.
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
  // The empty view uses it too: its button passes an empty id to leave the chosen label, and has a
  // text only while a label is set.
  const chooseLabel = useLabelChoice(onFilter)

  // What was asked for before the page knew its user is dropped: it is asked for again in their name.
  useEffect(() => {
    // userId is not read here but makes the effect run again for another user. inited then
    // decides: a list that counts as loaded is not fetched twice.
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
        Empty={
          <LateErrorView
            type={ErrorViewType.POST_EMPTY}
            propButtonText={filters.labelId && i18n.get('Collections_SeeAll_Action')}
            propAction={() => chooseLabel('')}
          />
        }
      />
    </>
  )
}
