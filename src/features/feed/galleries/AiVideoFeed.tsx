/*
 * Fills the gallery wall with the most popular apps under the AI video label, by handing fixed
 * filters to the provider and letting Feed, which has to sit inside it, load the first page and
 * the following ones.
 */
import { useEffect } from 'react'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { AppSortType } from '../model/appSort'
import { GalleryFeed } from './GalleryFeed'

const FILTERS = { labelId: settings.aiVideoLabelId, topicId: '', sortType: AppSortType.popular }

/** All apps that make films. */
export function AiVideoFeed() {
  return (
    <AppListProvider init={{ filters: FILTERS }}>
      <Feed />
    </AppListProvider>
  )
}

function Feed() {
  const { fetchApp } = useAppListStore(state => state)
  // The void matters: React would take a returned promise for a cleanup function.
  useEffect(() => void fetchApp(), [fetchApp])
  return (
    <GalleryFeed
      popup={PopupId.AiVideoFeedPopup}
      title={i18n.get('Studio_GenerateVideo_Title')}
      labelId={settings.aiVideoLabelId}
      loadMore={() => void fetchApp()}
    />
  )
}
