import { useEffect, useRef } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { AppWall } from '#/domain/apps/lists/AppWall'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import page from '#/wide-kit/page.module.css'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { AppSortType, findAppSort } from '../model/appSort'

interface HomePageProps {
  sortType?: string
  labelId?: Id
}

/** All published apps. Its filter comes as parameters: the address may be that of a drawer above. */
export const HomePage = ({ sortType = '', labelId = '' }: HomePageProps) => (
  <AppListProvider init={{ filters: { sortType: findAppSort(sortType) ?? AppSortType.popular, labelId } }}>
    <div className={page.page}>
      <h1 className={page.title}>{i18n.get('Tab_Discover_Action')}</h1>
      <AppsPanel />
    </div>
  </AppListProvider>
)

function AppsPanel() {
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
      <AppWall
        data={list}
        page={page}
        isLoading={loading}
        isFailed={isFailed}
        loadMore={() => void fetchApp()}
        scrollRef={scrollRef}
      />
    </div>
  )
}
