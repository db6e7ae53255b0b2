import { PageGroup } from '#/foundation/pageKeys'
import { usePageTreeStore } from '#/navigation/pageTree/usePageTreeStore'
import { MAIN_TABS, type MainTab } from './mainTabs'

const NO_CHILDREN: string[] = []

/** The tabs of this user. `index` is the tab's place among the children of the Home group. */
export function useMainTabs(): (MainTab & { index: number })[] {
  const children = usePageTreeStore(state => state.groups[PageGroup.Home]?.children ?? NO_CHILDREN)
  return children.flatMap((name, index) => {
    const tab = MAIN_TABS[name]
    return tab ? [{ ...tab, index }] : []
  })
}
