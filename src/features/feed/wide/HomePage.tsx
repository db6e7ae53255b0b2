/*
 * Lays out the home page: the hero, the tabs, a wall for each tab that has been opened, and the
 * footer. HomePage turns its parameters into the starting state of two providers, and Home, which
 * must stand inside them, reads the tab from there. Choosing a tab changes the store, and this
 * decides which wall is visible. The walls share one scroll element and one way back to their
 * start. Parts that are not needed at once are loaded lazily.
 */
import { Activity, useEffect, useEffectEvent, useRef } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { requireLogin } from '#/account/requireLogin'
import { AppWallSkeleton } from '#/domain/apps/lists/AppWall'
import { PostWallSkeleton } from '#/domain/posts/cards/PostWallSkeleton'
import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown, splashGone } from '#/foundation/pageServices/firstScreenShown'
import { addProduct } from '#/foundation/pageServices/namePage'
import { PopupId } from '#/foundation/popupIds'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { useIsCovered } from '#/navigation/useIsCovered'
import { usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { AppListProvider } from '../apps/useAppListStore'
import { AppSortType, findAppSort } from '../model/appSort'
import type { HomePageProps, HomeTab } from '../screens'
import { AppsPanel } from './AppsPanel'
import panel from './AppsPanel.module.css'
import { FilterSkeleton } from './FilterSkeleton'
import styles from './HomePage.module.css'
import { HomeTabs } from './HomeTabs'
import { useHomeScroll } from './useHomeScroll'
import { HomeProvider, useHomeStore } from './useHomeStore'
import { useOpenTab } from './useOpenTab'

const HomeHero = createLazyComponent(
  async () => {
    // Holds back the import itself, not just the rendering. The empty hero box is given along for
    // the time until the code is there.
    await splashGone()
    return { default: (await import('./HomeHero')).HomeHero }
  },
  undefined,
  <div className={styles.hero} />,
)
const CollectionsPanel = createLazyComponent(
  async () => ({ default: (await import('./CollectionsPanel')).CollectionsPanel }),
  undefined,
  <AppWallSkeleton rows={1} />,
)
const PCFooter = createLazyComponent(async () => {
  // The footer stands below the walls, so its code waits for the first screen.
  await firstScreenShown()
  return { default: (await import('#/wide-kit/PCFooter')).PCFooter }
})
const PostsPanel = createLazyComponent(
  async () => ({ default: (await import('./PostsPanel')).PostsPanel }),
  undefined,
  <>
    <div className={panel.filter}>
      <FilterSkeleton />
    </div>
    <PostWallSkeleton />
  </>,
)

/** Where the wide layout begins. What it shows comes as parameters: the address may be that of a drawer above. */
export function HomePage({ tab = 'app', sortType = '', labelId = '', ...wishes }: HomePageProps) {
  // Posts have labels of their own.
  const ofApps = tab === 'post' ? {} : { sortType: findAppSort(sortType) ?? AppSortType.popular, labelId }
  // On the post tab the app filters start out empty, because the label in the address belongs to
  // posts. Elsewhere an unknown or absent order becomes popular. Home gets both values as they
  // came, for the posts panel.
  return (
    <HomeProvider init={{ tab }}>
      <AppListProvider init={{ filters: ofApps }}>
        <Home sortType={sortType} labelId={labelId} {...wishes} />
      </AppListProvider>
    </HomeProvider>
  )
}

/**
 * HomePage has filled in the order and label, so they are required here; the other wishes may be
 * absent.
 */
type HomeProps = Required<Pick<HomePageProps, 'sortType' | 'labelId'>> &
  Pick<HomePageProps, 'mode' | 'scrollTo' | 'open'>

function Home({ sortType, labelId, mode, scrollTo, open }: HomeProps) {
  const tab = useHomeStore(state => state.tab)
  const opened = useHomeStore(state => state.opened)
  const openTab = useOpenTab()
  const wallsRef = useRef<HTMLDivElement>(null)
  const { scrollRef, showStart } = useHomeScroll(wallsRef, tab)
  const follow = useEffectEvent(() => {
    // An effect event reads the current tab without making the effect depend on it. Otherwise each
    // change of tab would carry out the link's wish again.
    if (!scrollTo && !open) return
    // Only 'app' names a tab to go to; with any other wish the current one is opened again.
    openTab(scrollTo === 'app' ? 'app' : tab)
    if (scrollTo) showStart()
    // The entrance is opened from the callback given to requireLogin, and only if that screen is
    // built.
    if (open === 'build' && isScreenBuilt(PopupId.BuildEntrance))
      requireLogin('create_click', () => openStack(PopupId.BuildEntrance))
  })
  // Links say it once: the address forgets it.
  useEffect(() => follow(), [scrollTo, open])

  // Events name the tab. What was opened beside the walls has named itself meanwhile.
  const isRestricted = useIsOtherUser()
  const isCovered = useIsCovered()
  // A screen above may write the same key. Nothing is written while it covers the page, and once
  // it is gone isCovered changes, so the effect puts this page's tab back.
  useEffect(() => {
    if (!isCovered) encryptedSessionStorage.setItem(SESSION_KEYS.CURRENT_TAB, tab)
  }, [isCovered, tab])

  usePageTitle(tab === 'collection' ? addProduct(i18n.get('Tab_Collection_Action')) : window.defaultTitle)

  // A wall is mounted once its tab is in opened, so unvisited tabs load nothing. After that it is
  // hidden, not removed: Activity keeps its state and elements but stops its effects until it
  // shows again.
  const modeOf = (own: HomeTab) => (own === tab ? 'visible' : 'hidden')
  return (
    <div className={styles.page}>
      <h1 className={styles.name}>{i18n.get('Tab_Discover_Action')}</h1>
      {!isRestricted && <HomeHero />}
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
        {opened.includes('post') && (
          <Activity mode={modeOf('post')}>
            <PostsPanel
              sortType={sortType}
              labelId={labelId}
              isInput={mode === 'input'}
              scrollRef={scrollRef}
              onFilter={showStart}
            />
          </Activity>
        )}
      </div>
      <PCFooter />
    </div>
  )
}
