/*
 * Draws the app half of the search results from the search store: one wall for the found list, and
 * a second, smaller one for recommended apps. The recommendations are made as a single element
 * that the first wall gets twice, below its empty notice and as what it offers for exploring
 * further. Only the found list can load more pages.
 */
import type { RefObject } from 'react'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { useSearchStore } from '../store/useSearchStore'
import styles from './ResultsPage.module.css'

const ORIGIN = 'search_result'
/**
 * Given as the page record where no further page may be asked for.
 */
const ALL = { hasMore: false }
/**
 * Goes with ALL: the recommended wall has nothing more to load, so its loadMore does nothing.
 */
const stay = () => {}

interface FoundAppsProps {
  /** What scrolls the page. */
  scrollRef: RefObject<HTMLElement | null>
}

/** The apps that were found, and below them others that may do. */
export function FoundApps({ scrollRef }: FoundAppsProps) {
  const list = useSearchStore(state => state.lists.app)
  // Without a keyword the wall gets ALL in place of the list's own paging state.
  const hasKeyword = useSearchStore(state => state.keyword !== '')
  const loadMore = useSearchStore(state => state.loadMore)
  const others = <RecommendedApps scrollRef={scrollRef} />
  return (
    <AppWall
      data={list.items}
      page={hasKeyword ? list : ALL}
      isLoading={list.isLoading}
      isFailed={list.isFailed}
      loadMore={() => loadMore('app')}
      scrollRef={scrollRef}
      origin={ORIGIN}
      isSearch
      isSaveList
      cardClass={TrackClickClass.APP_SEARCH}
      createClass={TrackClickClass.APP_SEARCH}
      Empty={
        <>
          <ErrorView
            type={ErrorViewType.SEARCH_EMPTY}
            propTitle={i18n.get('App_No_Found')}
            propDesc={i18n.get('Search_NoApps_Text')}
          />
          {others}
        </>
      }
      exploreMore={() => others}
    />
  )
}

function RecommendedApps({ scrollRef }: FoundAppsProps) {
  const apps = useSearchStore(state => state.recommended.app)
  // Leaves out the heading too, so that it never stands above an empty wall.
  if (apps.length === 0) return null
  return (
    <section>
      <h2 className={styles.recommended}>{i18n.get('Search_Recommendforyou_Text')}</h2>
      <AppWall
        data={apps}
        page={ALL}
        loadMore={stay}
        scrollRef={scrollRef}
        origin={ORIGIN}
        isSearch
        isPart
        cardClass={TrackClickClass.APP_SEARCH}
        createClass={TrackClickClass.APP_SEARCH}
        needsLogin
      />
    </section>
  )
}
