/*
 * Gives the explore feed its store and ties that store to the address. On the first render label,
 * sort order and cached feeds are read and handed to `AppListProvider`; after that
 * `ExploreAddress` carries the chosen label back to the address.
 */
import { useState } from 'react'
import { PageKey } from '#/foundation/pageKeys'
import { buildFilterQuery, getUrlParam } from '#/foundation/util/urlQuery'
import { historySync } from '#/navigation/history/historySync'
import { usePageUrlSync } from '#/phone-kit/tabs/pageHooks'
import { EXPLORE_PATH } from '#/phone-kit/tabs/usePageTreeStore'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { loadCachedFeeds } from '../inserts/loadCachedFeeds'
import { AppSortType, findAppSort } from '../model/appSort'
import type { DiscoverTabViewProps } from './DiscoverTabViewProps'
import { ExploreFeed } from './ExploreFeed'

/** The tab may open below a screen, which has an address of its own. */
function readPageAddress() {
  const read = (name: string) => getUrlParam(name, historySync.pageUrl)
  // This may still be a name from an old link; `ExploreFeed` replaces it with an id once it has
  // the labels.
  const labelId = read('labelId') ?? ''
  return {
    ...loadCachedFeeds(Boolean(labelId || read('topAppId'))),
    filters: { labelId, sortType: findAppSort(read('sortType')) ?? AppSortType.popular },
  }
}

/** All published apps. */
export function ExploreTab(props: DiscoverTabViewProps) {
  // Passed as a function, so it runs for the first render only and later addresses do not change
  // `init`.
  const [init] = useState(readPageAddress)
  return (
    <AppListProvider init={init}>
      <ExploreAddress />
      <ExploreFeed {...props} />
    </AppListProvider>
  )
}

/**
 * A component of its own, because the store can only be read below the provider that `ExploreTab`
 * draws.
 */
function ExploreAddress() {
  const labelId = useAppListStore(({ filters }) => filters.labelId)
  const getPath = () => {
    // The origin serves as a base in case `pageUrl` is only a path, which `URL` cannot parse
    // alone.
    const { search } = new URL(historySync.pageUrl, window.location.origin)
    return EXPLORE_PATH + buildFilterQuery({ labelId }, undefined, search)
  }
  usePageUrlSync(PageKey.Explore, getPath, labelId)
  return null
}
