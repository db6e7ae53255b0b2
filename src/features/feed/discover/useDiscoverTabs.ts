import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import type { TextKey } from '#/foundation/i18n/i18n'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { useActiveIndex } from '#/phone-kit/tabs/pageHooks'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'

export interface DiscoverTab {
  /** As events name it. */
  key: 'like' | 'explore' | 'follow'
  title: TextKey
  page: PageKey
  needsLogin?: boolean
}

/** How the children of the Discover group are shown. One without a row has no tab. */
const DISCOVER_TABS: Record<string, DiscoverTab | undefined> = {
  [PageKey.Like]: { key: 'like', title: 'Discover_Like_Tab', page: PageKey.Like, needsLogin: true },
  [PageKey.Explore]: { key: 'explore', title: 'Discover_Explore_Tab', page: PageKey.Explore },
  [PageKey.Follow]: {
    key: 'follow',
    title: 'Discover_Following_Tab',
    page: PageKey.Follow,
    needsLogin: true,
  },
}

/** The lists of the Discover page: which there are, which one is open, and how to open another. */
export function useDiscoverTabs() {
  const group = usePageTreeStore(state => state.groups[PageGroup.Discover])
  const [activeIndex, setActiveIndex] = useActiveIndex(PageGroup.Discover)
  const items = group.children.flatMap((name, index) => {
    const tab = DISCOVER_TABS[name]
    return tab ? [{ ...tab, index, isLoaded: group.loaded[index] }] : []
  })
  const open = items.find(({ index }) => index === activeIndex) ?? items[0]

  function select(key: string) {
    const tab = items.find(item => item.key === key)
    if (!tab || tab.index === activeIndex) return
    const show = () => {
      setActiveIndex(tab.index)
      tracker.action.tabbar_click({ current_tab: key })
    }
    if (tab.needsLogin) requireLogin('none', show)
    else show()
  }

  return {
    items,
    open,
    select,
    /** Opens a neighbour. Nobody is asked to sign in for a swipe. */
    step: (by: 1 | -1) => {
      const next = items[items.indexOf(open) + by]
      if (next && (!next.needsLogin || useUserStore.getState().getIsLogin())) select(next.key)
    },
  }
}
