import { PageGroup } from '#/foundation/pageKeys'
import { useActiveIndex, usePageLoaded } from '#/navigation/pageTree/usePageTabs'
import styles from './MainTabPage.module.css'
import { useMainTabs } from './useMainTabs'

/** The views of the tabs that were opened so far; they keep their state while another one shows. */
export function MainTabPanes() {
  const tabs = useMainTabs()
  const [activeIndex] = useActiveIndex(PageGroup.Home)
  const loaded = usePageLoaded(PageGroup.Home)
  return tabs.map(
    ({ key, index, View }) =>
      loaded[index] && (
        <div key={key} className={styles.pane} hidden={index !== activeIndex}>
          <View />
        </div>
      ),
  )
}
