/*
 * Shows one collection from two independent requests: useReply brings its name and count, and a
 * store made for this page brings its apps in pages. Both can start from preloadData, so a visitor
 * who comes from a row sees the heading and first apps at once, while one who comes by the address
 * sees skeletons. The apps feed the wall, the fan of pictures and, without a summary, the page
 * description.
 */
import { useEffect, useRef, useState } from 'react'
import { createStore, useStore } from 'zustand'
import { loggingEvent } from '#/analytics/loggingEvent'
import { AppWall } from '#/domain/apps/lists/AppWall'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { desktopHomeApi } from '#/foundation/api/desktopHomeApi'
import type { Id } from '#/foundation/api/records/common'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { usePageDescription } from '#/ui-kit/feedback/ScreenName'
import { ClosePage } from '#/wide-kit/ClosePage'
import { PictureFan } from '#/wide-kit/PictureFan'
import type { CollectionPageProps } from '../screens'
import { HeadWords } from './CollectionOutline'
import styles from './CollectionPage.module.css'

/** Begins with what the row has shown, so that nothing has to load first. */
const createApps = (collectionId: Id, known: AppCardData[]) =>
  createStore<{ list: PagedList<AppCardData>; loadMore: () => Promise<void> }>()((set, get) => {
    const apps = pagedList<AppCardData>({
      read: () => get().list,
      write: list => set({ list }),
      request: async ({ lastValue }) => {
        const reply = await desktopHomeApi.listAppsOf(collectionId, { lastValue })
        return mapPage(reply, list => normalizeAppList(list.map(({ pubApp }) => pubApp)))
      },
    })
    // Only items is filled. The paging fields stay those of an empty list, so the known apps do
    // not count as a page already loaded.
    return { list: { ...emptyList(), items: known }, loadMore: apps.loadMore }
  })

/** A collection's apps: over the home page, or entered by their address as a page of their own. */
export function CollectionPage({ collectionId, preloadData }: CollectionPageProps) {
  const isOver = useInPopup() !== false
  // The default holds while data is undefined, so the preloaded name shows until the reply
  // replaces it. With neither, the heading shows skeletons, and after a failure nothing.
  const {
    data: info = preloadData,
    isFailed: isNameless,
    refusal,
    reload: askForName,
  } = useReply('a collection', () => desktopHomeApi.getCollection(collectionId))
  // The function form makes the store once per mount; calling createApps directly would build a
  // new list on each render.
  const [store] = useState(() => createApps(collectionId, normalizeAppList(preloadData?.pubRespList)))
  const { list, loadMore } = useStore(store)
  const scrollRef = useRef<HTMLElement>(null)
  // At most three pictures, one per app, from its first sample. With || an empty cover address
  // also gives way to the sample image. Each app needs at least one sample here.
  const pictures = list.items.slice(0, 3).map(({ samples }) => samples[0].coverImage || samples[0].sampleImg)

  usePageDescription(info?.summary || list.items.map(({ name }) => name).join(', '))
  // Runs even when preloaded apps are there, since those are only the collection's beginning.
  useEffect(() => void loadMore(), [loadMore])

  // The copied address leaves out query and hash. The event is sent without waiting for the copy,
  // so it counts presses, not successful copies.
  function share() {
    void copyTextFunc(
      window.location.origin + window.location.pathname,
      i18n.get('Business_Share_Copy_Toast'),
    )
    void loggingEvent('share_button_click', {
      object: 'collection',
      collectionId,
      objectName: info?.name ?? '',
    })
  }

  // A refusal takes the wall's place only while there are no apps at all. With preloaded ones the
  // wall stays.
  return (
    <div
      ref={element => {
        // The page does not scroll itself; the nearest popup panel around it does. React passes
        // null on unmount, and there may be no such panel: both leave null in the ref.
        scrollRef.current = element?.closest<HTMLElement>('[data-popup-panel]') ?? null
      }}
      className={classNames(styles.page, isOver && styles.over)}
    >
      <header className={styles.head}>
        {info ? (
          <div className={styles.words}>
            <h1 className={styles.name}>{info.name}</h1>
            <p className={styles.count}>
              <CompactNumber num={info.pubTotal ?? 0} /> {i18n.get('Profile_Apps_Tabs')}
            </p>
          </div>
        ) : (
          <div className={styles.words}>{!isNameless && <HeadWords />}</div>
        )}
        <PictureFan pictures={pictures} className={styles.fan} />
        {info && (
          <Button type="secondary" size="small" icon="base-share" onClick={share}>
            {i18n.get('Business_Share_Action')}
          </Button>
        )}
        {isOver && <ClosePage id={PopupId.CollectionPage} className={styles.close} />}
      </header>
      <h2 className={styles.hidden}>{i18n.get('Tab_App_Action')}</h2>
      {refusal && list.items.length === 0 ? (
        <ErrorView
          type={ErrorViewType.FromCode}
          imageSize="large"
          propTitle={refusal}
          propButtonText={i18n.get('Collections_SeeAll_Action')}
          propAction={() => openStack(PopupId.HomePage, { tab: 'collection' })}
        />
      ) : (
        <AppWall
          data={list.items}
          page={list}
          isLoading={list.isLoading}
          isFailed={list.isFailed}
          loadMore={() => {
            // The wall has one way to ask again, so it serves both requests: a name that failed is
            // fetched anew along with the next apps.
            if (isNameless) askForName()
            void loadMore()
          }}
          scrollRef={scrollRef}
          origin="collection_detail"
          cardClass={TrackClickClass.COLLECTION_DETAIL_CARD}
          createClass={TrackClickClass.COLLECTION_DETAIL_RUN}
          needsLogin
        />
      )}
    </div>
  )
}
