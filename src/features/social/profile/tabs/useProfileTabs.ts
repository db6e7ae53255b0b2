import { useState } from 'react'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { useActiveIndex, usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { usePersonalStore } from '../store/usePersonalStore'
import { PROFILE_TABS, type ProfileTab } from './profileTabs'

export interface ProfileTabs {
  items: readonly ProfileTab[]
  open: ProfileTab
  /** Tabs that were open so far keep their views. */
  isMounted: (tab: ProfileTab) => boolean
  select: (key: string) => void
}

const NO_CHILDREN: string[] = []

/**
 * The tabs that this viewer gets. The main profile tab remembers the open one with the other tab pages and shows it
 * in the address; a profile that is a screen of its own keeps it for itself.
 */
export function useProfileTabs(isLandingPage: boolean): ProfileTabs {
  const children = usePageTreeStore(state => state.groups[PageGroup.Profile]?.children ?? NO_CHILDREN)
  const pageStatus = usePageTreeStore(state => state.pages)
  const [activeIndex, setActiveIndex] = useActiveIndex(PageGroup.Profile)
  const items = children
    .flatMap(name => PROFILE_TABS[name] ?? [])
    .filter(({ isOwn }) => !isOwn || !isLandingPage)
  const [shownKeys, setShownKeys] = useState([items[0].key])
  useAddressOfTabs(isLandingPage)

  if (isLandingPage) {
    return {
      items,
      open: items.find(({ key }) => key === shownKeys.at(-1)) ?? items[0],
      isMounted: ({ key }) => shownKeys.includes(key),
      select: key => setShownKeys([...shownKeys.filter(shown => shown !== key), key]),
    }
  }
  return {
    items,
    open: PROFILE_TABS[children[activeIndex]] ?? items[0],
    isMounted: ({ page }) => pageStatus[page]?.inited ?? false,
    select: key => setActiveIndex(children.findIndex(name => PROFILE_TABS[name]?.key === key)),
  }
}

function useAddressOfTabs(isLandingPage: boolean): void {
  const userId = usePersonalStore(state => state.initInfo.userIdParam)
  const pathOf = (tab: string) => (isLandingPage ? '' : `/user/${userId}/${tab}`)
  usePageUrlSync(PageKey.Draft, () => pathOf('drafts'))
  usePageUrlSync(PageKey.Profile_Post, () => pathOf('post'))
  usePageUrlSync(PageKey.Profile_App, () => pathOf('app'))
  usePageUrlSync(PageKey.Profile_Liked_App, () => pathOf('favorite-app'))
}
