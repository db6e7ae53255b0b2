import { useState } from 'react'
import { PageKey } from '#/foundation/pageKeys'
import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { EXPLORE_PATH } from '#/phone-kit/tabs/usePageTreeStore'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { loadCachedFeeds } from '../inserts/loadCachedFeeds'
import type { DiscoverTabViewProps } from './DiscoverTabViewProps'
import { ExploreFeed } from './ExploreFeed'

/** All published apps. */
export function ExploreTab(props: DiscoverTabViewProps) {
  const [init] = useState(loadCachedFeeds)
  return (
    <AppListProvider init={init}>
      <ExploreAddress />
      <ExploreFeed {...props} />
    </AppListProvider>
  )
}

function ExploreAddress() {
  const labelId = useAppListStore(({ filters }) => filters.labelId)
  usePageUrlSync(PageKey.Explore, () => EXPLORE_PATH + buildFilterQuery({ labelId }))
  return null
}
