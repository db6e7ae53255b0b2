/*
 * Shows related video apps in a vertical swiper fed by one paged store. Only the open item gets a
 * full detail page; its neighbours show just a cover image. Changing items rewrites the address to
 * the app's short id, or its id if there is none.
 */
import { useState } from 'react'
import { useStore } from 'zustand'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { AppDetailPage } from '#/features/app-detail/page/AppDetailPage'
import { PopupId } from '#/foundation/popupIds'
import { replaceAddress } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { VerticalVideoSwiper } from '#/ui-kit/lists/VerticalVideoSwiper'
import type { AppDetailFeedsProps } from './AppDetailFeeds'
import { createRelatedApps } from './createRelatedApps'
import styles from './FilterVideoDetailPopup.module.css'

/** Video apps one below the other, each with its whole page. The one in view plays. */
export function FilterVideoDetailPopup({ targetApp, labelId }: AppDetailFeedsProps) {
  // The initializer runs at mount, so redraws keep the same list and position. Later changes to
  // targetApp or labelId don't rebuild it.
  const [store] = useState(() => {
    const query = { target: targetApp, targetAppId: targetApp.resource.id, labelId, onlyVideos: true }
    const related = createRelatedApps(query)
    // Asks for the first related page straight away, without waiting for the swiper to call
    // onLoadMore.
    void related.getState().loadMore()
    return related
  })
  const apps = useStore(store, state => state.apps)
  const loadMore = () => void store.getState().loadMore()
  const goBack = usePopupBack(PopupId.FilterVideoDetailPopup, '/')
  // Coming back online retries only if the last page had failed; otherwise nothing is requested.
  useOnline(() => apps.isFailed && loadMore())

  return (
    <VerticalVideoSwiper
      list={apps}
      onLoadMore={loadMore}
      onChange={app => replaceAddress(`/${app.resource.shortId || app.id}`)}
      renderItem={(app, isOpen) =>
        isOpen ? (
          <AppDetailPage pubId={app.id} preloadData={app} origin="detail_page_slide" close={goBack} />
        ) : (
          <Outlook app={app} />
        )
      }
    />
  )
}

/** What one sees of a neighbour on the way there. Its page would count as a visit. */
const Outlook = ({ app: { samples } }: { app: AppCardData }) =>
  samples[0] && <img src={samples[0].coverImage || samples[0].sampleImg} alt="" className={styles.outlook} />
