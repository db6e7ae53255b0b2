import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack, replaceAddress } from '#/navigation/popupStack'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { AppCardStack } from './AppCardStack'
import { createRelatedApps } from './createRelatedApps'

const GUIDE_KEY = 'isGestureGuidanceInAppDetailFeeds'

export interface AppDetailFeedsProps {
  /** Lies on top. */
  targetApp: AppCardData
  /** The feed that it was tapped in. */
  labelId: Id
}

/** The app that was tapped, as the first card of a stack: throwing it away brings up a related one. */
export function AppDetailFeeds({ targetApp, labelId }: AppDetailFeedsProps) {
  const [store] = useState(() =>
    createRelatedApps({ target: targetApp, targetAppId: targetApp.resource.id, labelId }),
  )
  const apps = useStore(store, state => state.apps)
  const loadMore = () => void store.getState().loadMore()
  useOnline(() => apps.isFailed && loadMore())
  useSwipeGuide(apps.items.length > 1)
  // Its cards come and go too often for each to do this.
  useEffect(() => void imageHistoryStore.getState().updateImageHistory(), [])

  return <AppCardStack apps={apps} onLoadMore={loadMore} onCardChange={showAddress} />
}

function showAddress({ id, resource }: AppCardData) {
  replaceAddress(`/${resource.shortId || id}`)
}

/** Says once how to get to the next app, when there is one. */
function useSwipeGuide(isDue: boolean) {
  useEffect(() => {
    if (!isDue || localStorage.getItem(GUIDE_KEY)) return
    localStorage.setItem(GUIDE_KEY, 'true')
    openStack(PopupId.GestureGuidancePopup, { type: 'appDetailFeeds' })
  }, [isDue])
}
