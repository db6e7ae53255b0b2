import { useEffect } from 'react'
import { useLocation } from 'react-router'
import { InstallBanner } from '#/domain/install/InstallBanner'
import { i18n } from '#/foundation/i18n/i18n'
import { PageGroup } from '#/foundation/pageKeys'
import { namePage } from '#/foundation/pageServices/namePage'
import { enterHomePages } from '#/navigation/homePages'
import { INTERNAL_LINK_PATH } from '#/navigation/screens'
import { useActiveIndex } from '#/phone-kit/tabs/pageHooks'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { followInternalLink } from '#/start/followInternalLink'
import { MainTabBar } from './MainTabBar'
import styles from './MainTabPage.module.css'
import { useMainTabs } from './mainTabs'

const TAB_BAR_PX = 60

/** As the page's name knows it. */
const TAB = {}
const NOTHING_LOADED: boolean[] = []

/** The first tab goes by the name of the whole page. */
function useTabTitle(): void {
  const tabs = useMainTabs()
  const [activeIndex] = useActiveIndex(PageGroup.Home)
  const tab = tabs.find(({ index }) => index === activeIndex)
  const title = tab && tab !== tabs[0] ? tab.title : undefined
  useEffect(() => namePage(TAB, title ? i18n.get(title) : ''), [title])
}

/** What lies under all popups: the open tab and the tab bar. */
export function MainTabPage() {
  useTabTitle()
  const { pathname, search } = useLocation()
  useEffect(() => {
    if (pathname.includes(INTERNAL_LINK_PATH)) void followInternalLink(search)
  }, [pathname, search])

  useEffect(enterHomePages, [])

  // The tab that is open from the start is announced like every other.
  useEffect(() => usePageTreeStore.getState().mountPage(PageGroup.Home), [])

  return (
    <div className={styles.page}>
      {/* First in the document: behind an endless list nobody would reach it by keyboard. */}
      <MainTabBar />
      <main className={styles.panes}>
        <MainTabPanes />
      </main>
      <InstallBanner lift={TAB_BAR_PX} />
    </div>
  )
}

/** The views of the tabs that were opened so far; they keep their state while another one shows. */
function MainTabPanes() {
  const tabs = useMainTabs()
  const [activeIndex] = useActiveIndex(PageGroup.Home)
  const loaded = usePageTreeStore(state => state.groups[PageGroup.Home]?.loaded ?? NOTHING_LOADED)
  return tabs.map(
    ({ key, index, View }) =>
      loaded[index] && (
        <div key={key} className={styles.pane} hidden={index !== activeIndex}>
          <View />
        </div>
      ),
  )
}
