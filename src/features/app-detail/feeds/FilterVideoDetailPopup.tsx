import { type UIEvent, useState } from 'react'
import { useStore } from 'zustand'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { AppDetailPage } from '#/features/app-detail/page/AppDetailPage'
import { PopupId } from '#/foundation/popupIds'
import { replaceAddress } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import type { AppDetailFeedsProps } from './AppDetailFeeds'
import { createRelatedApps } from './createRelatedApps'
import styles from './FilterVideoDetailPopup.module.css'

/** The next page is asked for when this many are left. */
const FEW_PAGES = 2
/** Part of a page's height by which a page at rest may be off. */
const REST_SHARE = 0.02

/** Video apps one below the other, each with its whole page. The one in view plays. */
export function FilterVideoDetailPopup({ targetApp, labelId }: AppDetailFeedsProps) {
  const [store] = useState(() => {
    const query = { target: targetApp, targetAppId: targetApp.resource.id, labelId, onlyVideos: true }
    const related = createRelatedApps(query)
    void related.getState().loadMore()
    return related
  })
  const { items, isFailed } = useStore(store, state => state.apps)
  const loadMore = () => void store.getState().loadMore()
  const [index, setIndex] = useState(0)
  const goBack = usePopupBack(PopupId.FilterVideoDetailPopup, '/')
  useOnline(() => isFailed && loadMore())

  function followScroll({ currentTarget }: UIEvent<HTMLElement>) {
    const position = currentTarget.scrollTop / currentTarget.clientHeight
    const next = Math.round(position)
    const app = items[next]
    if (next === index || !app || Math.abs(position - next) > REST_SHARE) return
    setIndex(next)
    replaceAddress(`/${app.resource.shortId || app.id}`)
    if (items.length - 1 - next <= FEW_PAGES) loadMore()
  }

  return (
    <div className={styles.feed} onScroll={followScroll}>
      {items.map((app, position) => (
        <section key={app.id} className={styles.page} inert={position !== index}>
          {position === index ? (
            <AppDetailPage pubId={app.id} preloadData={app} origin="detail_page_slide" close={goBack} />
          ) : (
            Math.abs(position - index) === 1 && <Outlook app={app} />
          )}
        </section>
      ))}
    </div>
  )
}

/** What one sees of a neighbour on the way there. Its page would count as a visit. */
const Outlook = ({ app: { samples } }: { app: AppCardData }) =>
  samples[0] && <img src={samples[0].coverImage || samples[0].sampleImg} alt="" className={styles.outlook} />
