import { useEffect, useRef } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import page from '#/wide-kit/page.module.css'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { AppSortType, findAppSort } from '../model/appSort'
import styles from './HomePage.module.css'

interface HomePageProps {
  sortType?: string
  labelId?: Id
}

/** All published apps. Its filter comes as parameters: the address may be that of a drawer above. */
export const HomePage = ({ sortType = '', labelId = '' }: HomePageProps) => (
  <AppListProvider init={{ filters: { sortType: findAppSort(sortType) ?? AppSortType.popular, labelId } }}>
    <div className={page.page}>
      <h1 className={page.title}>{i18n.get('Tab_Discover_Action')}</h1>
      <AppWall />
    </div>
  </AppListProvider>
)

function AppWall() {
  const scrollRef = useRef<HTMLElement>(null)
  const { list, page, loading, isFailed, inited, fetchApp } = useAppListStore(state => state)
  const userId = useUserStore(({ userState }) => userState.userId)

  // What was asked for before the page knew its user is dropped: it is asked for again in their name.
  useEffect(() => {
    if (!inited) void fetchApp(true)
  }, [inited, fetchApp, userId])

  return (
    <div
      ref={element => {
        scrollRef.current = element?.closest<HTMLElement>('[data-popup-panel]') ?? null
      }}
    >
      <AppMasonryFeed
        data={list}
        page={page}
        isLoading={loading}
        isFailed={isFailed}
        loadMore={() => void fetchApp()}
        scrollRef={scrollRef}
        renderCard={({ data }) => <AppTile app={data} />}
      />
    </div>
  )
}

function AppTile({ app }: { app: AppCardData }) {
  const { shortId, name, width, height } = app.resource
  return (
    <ScreenLink
      to={PopupId.AppDetailPage}
      params={{ pubId: shortId, preloadData: app }}
      className={styles.tile}
    >
      <div className={styles.cover} style={{ aspectRatio: `${width} / ${height}` }}>
        <CoverMedia src={app.samples[0]?.sampleImg ?? ''} />
      </div>
      {name}
    </ScreenLink>
  )
}
