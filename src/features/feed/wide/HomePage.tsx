import { Activity, useRef } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { splashGone } from '#/foundation/pageServices/firstScreenShown'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { AppListProvider } from '../apps/useAppListStore'
import { AppSortType, findAppSort } from '../model/appSort'
import type { HomeTab } from '../screens'
import { AppsPanel } from './AppsPanel'
import styles from './HomePage.module.css'
import { HomeTabs } from './HomeTabs'
import { useHomeScroll } from './useHomeScroll'
import { HomeProvider, useHomeStore } from './useHomeStore'
import { useOpenTab } from './useOpenTab'

const HomeHero = createLazyComponent(
  async () => {
    await splashGone()
    return { default: (await import('./HomeHero')).HomeHero }
  },
  undefined,
  <div className={styles.hero} />,
)
const CollectionsPanel = createLazyComponent(async () => ({
  default: (await import('./CollectionsPanel')).CollectionsPanel,
}))

export interface HomePageProps {
  tab?: HomeTab
  /** By its name in addresses. */
  sortType?: string
  labelId?: Id
}

/** Where the wide layout begins. What it shows comes as parameters: the address may be that of a drawer above. */
export const HomePage = ({ tab = 'app', sortType = '', labelId = '' }: HomePageProps) => (
  <HomeProvider init={{ tab }}>
    <AppListProvider init={{ filters: { sortType: findAppSort(sortType) ?? AppSortType.popular, labelId } }}>
      <Home />
    </AppListProvider>
  </HomeProvider>
)

function Home() {
  const tab = useHomeStore(state => state.tab)
  const opened = useHomeStore(state => state.opened)
  const openTab = useOpenTab()
  const wallsRef = useRef<HTMLDivElement>(null)
  const { scrollRef, showStart } = useHomeScroll(wallsRef, tab)
  const modeOf = (own: HomeTab) => (own === tab ? 'visible' : 'hidden')
  return (
    <div className={styles.page}>
      <h1 className={styles.name}>{i18n.get('Tab_Discover_Action')}</h1>
      <HomeHero />
      <div ref={wallsRef} className={styles.walls}>
        <HomeTabs />
        {opened.includes('app') && (
          <Activity mode={modeOf('app')}>
            <AppsPanel scrollRef={scrollRef} onFilter={showStart} />
          </Activity>
        )}
        {opened.includes('collection') && (
          <Activity mode={modeOf('collection')}>
            <CollectionsPanel onAllApps={() => openTab('app')} />
          </Activity>
        )}
      </div>
    </div>
  )
}
