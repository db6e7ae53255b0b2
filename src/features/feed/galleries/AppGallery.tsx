/*
 * Loads the apps of one gallery by its id and hands them to the gallery wall through the list
 * store of the provider around it.
 */
import { useEffect } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { GalleryFeed } from './GalleryFeed'

export interface AppGalleryProps {
  appGalleryId: Id
  /**
   * Without it, the heading falls back to the collection name in the store.
   */
  title?: string
}

/** What one of the studio's galleries holds. */
export function AppGallery(props: AppGalleryProps) {
  return (
    <AppListProvider>
      <Gallery {...props} />
    </AppListProvider>
  )
}

function Gallery({ appGalleryId, title }: AppGalleryProps) {
  const { collectionName, fetchGalleryApp } = useAppListStore(state => state)
  const load = () => void fetchGalleryApp(appGalleryId)
  // Calls the fetch directly, since load is a new function on each render and would restart the
  // effect as a dependency.
  useEffect(() => void fetchGalleryApp(appGalleryId), [fetchGalleryApp, appGalleryId])
  return (
    <GalleryFeed
      popup={PopupId.AppGalleryFeedPopup}
      galleryId={appGalleryId}
      title={title || collectionName}
      loadMore={load}
    />
  )
}
