/*
 * Shows a sheet with the looks in which a character can be photographed, grouped by collection,
 * and hands the chosen app's id to the caller. The lists live in useCollectionStore and outlast
 * the sheet, so reopening it for the same persona shows at once what was loaded before. An effect
 * asks for the first page, and a sentinel below the last collection asks for the following ones.
 * The hint about the price runs on its own state and timer, independent of the lists.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { previewProps } from '#/domain/apps/cards/previewProps'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { Gallery, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { loadLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { popStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import styles from './PhotoCollections.module.css'
import { useCollectionStore } from './useCollectionStore'

const CARD_PX = 104
const PRICE_MS = 2000
/** From the end of the help button to under its middle. */
const ARROW_PX = 16
const NOTHING: Gallery[] = []

export interface PhotoCollectionsProps {
  chatbotName: string
  personaId: Id
  /** Takes a picture in the look of this app. The sheet closes after that. */
  onSelect: (appId: Id) => Promise<unknown>
}

/** The looks in which a character can be photographed. */
export function PhotoCollections({ chatbotName, personaId, onSelect }: PhotoCollectionsProps) {
  const list = useCollectionStore(state => state.lists[personaId])
  const loadMore = useCollectionStore(state => state.loadMore)
  const [busyId, setBusyId] = useState<Id>()
  const [isPriceShown, setIsPriceShown] = usePrice()
  // Until the store has written a list for this persona, it counts as loading. Otherwise the first
  // render would briefly say that there is nothing.
  const { items = NOTHING, hasMore = true, isLoading = true, isFailed = false } = list ?? {}
  const load = () => void loadMore(personaId)
  // The sentinel is active only once something is listed, since the effect below takes care of the
  // first page. After a failure it rests, so that a sentinel still in view doesn't repeat the
  // request endlessly; the retry button takes over.
  const sentinel = useLoadMoreSentinel(load, hasMore && !isLoading && !isFailed && items.length > 0)
  const close = () => void popStack(PopupId.ChatbotCollection).catch(() => {})

  // The list is read from the store directly rather than from the render, so the effect depends on
  // the persona alone and doesn't run again whenever a page arrives.
  useEffect(() => {
    // What has failed is asked for again, what is there is not.
    if (!useCollectionStore.getState().lists[personaId]?.items.length) void loadMore(personaId)
  }, [personaId, loadMore])

  // The busy id is never cleared here: further taps are ignored until the sheet has gone. What
  // onSelect resolves to isn't looked at, so the sheet also closes when no picture is being made
  // after all.
  async function choose(appId: Id) {
    if (busyId) return
    setBusyId(appId)
    await onSelect(appId)
    close()
  }

  function renderContent() {
    // The order matters while nothing is listed: a failure offers a retry, a list that may still
    // grow shows the skeleton, and only a finished one is called empty. Once there are
    // collections, loading and failure are shown below them instead.
    if (items.length === 0) {
      if (isFailed) return <LoadFailure onRetry={load} />
      if (isLoading || hasMore) return <CollectionSkeleton />
      return <ErrorView type={ErrorViewType.MESSAGE_EMPTY} />
    }
    return (
      <>
        {items.map(({ id, name, resourceList }) => (
          <section key={id}>
            <h3 className={styles.name}>{name}</h3>
            <ul className={styles.looks}>
              {(resourceList as Publication[]).map(app => (
                <li key={app.id}>
                  <Look app={app} isBusy={app.id === busyId} onChoose={() => void choose(app.id)} />
                </li>
              ))}
            </ul>
          </section>
        ))}
        {sentinel}
        {(isLoading || isFailed) && (
          <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={load} />
        )}
      </>
    )
  }

  // Serves both as the text of the bubble and as the label of the help button, so a screen reader
  // can tell the price without opening the bubble.
  const price = i18n.get('Chatbot_Image_Message_Toast')
  return (
    <div className={styles.sheet}>
      <div className={styles.head}>
        <SheetHeader
          title={
            <span className={styles.title}>
              {i18n.get('Chatbot_Image_Message_Studio', { name: chatbotName })}
              <span className={styles.help}>
                <HeaderButton
                  icon="base-help"
                  aria-label={price}
                  aria-expanded={isPriceShown}
                  onClick={() => setIsPriceShown(!isPriceShown)}
                />
                {isPriceShown && (
                  <span role="status" className={styles.price}>
                    <GuideBubble type="credit" position="rightTop" arrowOffset={{ right: ARROW_PX }}>
                      {price}
                    </GuideBubble>
                  </span>
                )}
              </span>
            </span>
          }
          onClose={close}
        />
      </div>
      {renderContent()}
    </div>
  )
}

/**
 * One look as a button. It isn't disabled while busy; repeated taps are stopped in choose.
 */
function Look({ app, isBusy, onChoose }: { app: Publication; isBusy: boolean; onChoose: () => void }) {
  const { name, sampleImage, appCategory } = app.resource
  // Without a sample image this stays empty, and the cover is then given no poster instead of a
  // broken address.
  const sample = sampleImage && appImageUrl(sampleImage.appId, sampleImage.appVersionId, sampleImage.image)
  return (
    <button type="button" className={styles.look} aria-busy={isBusy || undefined} onClick={onChoose}>
      <span className={styles.cover}>
        <CoverMedia
          src={coverUrl(app.vavuzeCoverImage, CARD_PX)}
          poster={sample && fittingImageUrl(sample, CARD_PX)}
          videoProps={previewProps(appCategory)}
          className={styles.media}
        />
        {isBusy && <Spinner size={28} className={styles.ring} />}
      </span>
      <bdi className={styles.lookName}>{name}</bdi>
    </button>
  )
}

/**
 * Imitates two collections of six looks each. The widths of the headings also serve as React keys,
 * so they must differ from each other.
 */
function CollectionSkeleton() {
  return (
    <SkeletonBox className={styles.waiting}>
      {['60%', '45%'].map(width => (
        <div key={width}>
          <Skeleton width={width} height={14} />
          <div className={styles.looks}>
            {[1, 2, 3, 4, 5, 6].map(key => (
              <Skeleton key={key} shape="picture" width={CARD_PX} height={139} />
            ))}
          </div>
        </div>
      ))}
    </SkeletonBox>
  )
}

/**
 * Kept by user id, so that each account on a device gets the hint once.
 */
type ShownTo = Record<Id, { hasAutoShown: true; time: number }>

/** What a photo costs is told once by itself, later when somebody asks. It goes after a moment. */
function usePrice(): [boolean, (isShown: boolean) => void] {
  // Runs once per mount, as a lazy initial state. The hint is recorded as shown right here and not
  // when it disappears, so closing the sheet within the two seconds doesn't bring it back next
  // time.
  const [isShown, setIsShown] = useState(() => {
    const userId = useUserStore.getState().getUserId()
    const shownTo = loadLocal<ShownTo>(STORAGE_KEYS.CREDITS_BUBBLE_STATE, '{}') || {}
    if (shownTo[userId]?.hasAutoShown) return false
    saveLocal(STORAGE_KEYS.CREDITS_BUBBLE_STATE, {
      ...shownTo,
      [userId]: { hasAutoShown: true, time: Date.now() },
    })
    return true
  })
  // Every appearance is reported and gets a timer of its own, whether it came by itself or was
  // asked for. The cleanup matters when the bubble is toggled by hand: opened at 0 s, closed at
  // 1.5 s and opened again at 1.6 s, it stays until 3.6 s, where a leftover timer would hide it at
  // 2 s.
  useEffect(() => {
    if (!isShown) return
    tracker.action.is_read({ scene: 'taskview_guide_bubble' })
    const timer = setTimeout(() => setIsShown(false), PRICE_MS)
    return () => clearTimeout(timer)
  }, [isShown])
  return [isShown, setIsShown]
}
