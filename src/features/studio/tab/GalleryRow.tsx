/*
 * Draws one gallery as a titled strip and turns taps into popups. The gallery's type picks the
 * card: film templates become FilmCards, which open the face swap mode with the whole list at
 * hand, and other items become GalleryCards, which lead to the app detail page through
 * requireLogin. The title button and the pull past the end share one function, so both are tracked
 * alike and reach the same feed.
 */
import { type MouseEvent, useEffect, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { keepOrigin } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { playInView } from '#/domain/apps/cards/playInView'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import { useApp } from '#/domain/apps/liveApps'
import { CollectionItemType } from '#/domain/apps/model/appCards'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import type { Gallery, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { useSwipeForMore } from '#/ui-kit/hooks/useSwipeForMore'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { holdTemplates } from '../faceswap/createTemplateList'
import { FilmCard } from './FilmCard'
import styles from './GalleryRow.module.css'

const CARD_PX = 124
const PLAYED_SHARE = 0.2
/** A strip this long shows all that there is. */
const WHOLE_STRIP = 5
const AI_VIDEO = 1
const ORIGIN = 'appgallery'

/** A gallery: its name, and a strip of what it holds. Pulled past its end, it opens. */
export function GalleryRow({ gallery }: { gallery: Gallery }) {
  const { id, name, type, capabilityCategoryType, resourceList } = gallery
  // Asked apart from isFilms: that one picks the card and the feed, this one adds the video mark
  // and the run count to app cards and names the tracking. If both hold, 'video' is tracked,
  // because isFilms is tested first.
  const isVideo = capabilityCategoryType === AI_VIDEO
  const isFilms = type === CollectionItemType.VIDEO
  // An app gallery opens only if its feed screen is built. A type that is neither films nor apps
  // keeps a plain name and gets no arrow.
  const canOpen = isFilms || (type === CollectionItemType.APP && isScreenBuilt(PopupId.AppGalleryFeedPopup))
  // Five items give 5 > 5, so no pull and no arrow at the end; the sixth item brings both. The
  // title button depends on canOpen alone and stays for short strips too.
  const hasMore = canOpen && resourceList.length > WHOLE_STRIP
  const { imagesRef, moreContentRef } = useSwipeForMore({
    isRtl: document.dir === 'rtl',
    hasMore,
    onTrigger: open,
  })

  // A function declaration, so it is hoisted and can be handed to useSwipeForMore above.
  function open() {
    tracker.action.gallery_more_click({
      gallery_id: id,
      gallery_type: isFilms ? 'video' : isVideo ? 'generatevideo' : 'app',
    })
    if (isFilms) openStack(PopupId.VideoGalleryFeedPopup, { videoGalleryId: id, title: name })
    else openStack(PopupId.AppGalleryFeedPopup, { appGalleryId: id, title: name })
  }

  function openFilm({ id: templateId }: FaceSwapTemplate) {
    // The cast holds because openFilm is given only to FilmCard, which is drawn only when isFilms
    // is true.
    const templates = holdTemplates(resourceList as FaceSwapTemplate[])
    openStack(PopupId.FaceswapTikTokMode, { templates, labelId: '', templateId, galleryId: id })
  }

  return (
    <section>
      <h2 className={styles.name}>
        {canOpen ? (
          <button type="button" className={styles.open} onClick={open}>
            <bdi>{name}</bdi>
            <SvgIcon icon="base-arrowRight" size={20} />
          </button>
        ) : (
          <bdi>{name}</bdi>
        )}
      </h2>
      <div className={styles.frame}>
        <div ref={imagesRef} className={styles.strip}>
          {resourceList.map(item =>
            isFilms ? (
              <FilmCard key={item.id} template={item as FaceSwapTemplate} galleryId={id} onOpen={openFilm} />
            ) : (
              <GalleryCard key={item.id} app={item as Publication} galleryId={id} isVideo={isVideo} />
            ),
          )}
          {hasMore && (
            <span className={styles.more} aria-hidden>
              <SvgIcon icon="base-arrowRight" size={20} />
            </span>
          )}
        </div>
        <div ref={moreContentRef} className={styles.pulled} />
      </div>
    </section>
  )
}

function GalleryCard({
  app: record,
  galleryId,
  isVideo,
}: {
  app: Publication
  galleryId: Id
  isVideo: boolean
}) {
  // Lock, cover, name and tracking read what useApp returns, not the record from the gallery.
  const app = useApp(record)
  const isLocked = useIsAppLocked(app)
  const coverRef = useRef<HTMLDivElement>(null)
  const { sampleImage, shortId } = app.resource

  // Runs after mount, when the cover's element exists. What playInView returns becomes the
  // effect's cleanup; a cover without a video element has nothing to start or undo.
  useEffect(() => {
    const video = coverRef.current?.querySelector('video')
    return video ? playInView(video, PLAYED_SHARE) : undefined
  }, [])

  function open({ currentTarget }: MouseEvent) {
    // Measured at the tap, before requireLogin: its callback may run later, when the card could
    // have moved. The detail page takes this rect for its opening animation.
    const rect = currentTarget.getBoundingClientRect()
    requireLogin('create_click', () => {
      keepOrigin(ORIGIN)
      if (isVideo) tracker.action.studio_generatevideo_app_click({ app_id: app.id })
      // With ||, an empty shortId falls back to the app's id as well, which ?? would let through.
      openStack(PopupId.AppDetailPage, {
        pubId: shortId || app.id,
        preloadData: app,
        galleryId,
        wrapperAnim: { rect },
      })
    })
  }

  return (
    <button type="button" className={styles.card} onClick={open}>
      <CoverMedia
        ref={coverRef}
        src={coverUrl(app.vavuzeCoverImage, CARD_PX)}
        poster={coverUrl(app.vavuzeDefaultCoverImage, CARD_PX)}
        color={sampleImage?.themeColor && `#${sampleImage.themeColor}`}
        isHeld
        videoProps={{ loop: true }}
        className={styles.cover}
      />
      {isVideo && <SvgIcon icon="base-videoMark" size={20} className={styles.mark} />}
      {isLocked && <UseLimitVipBadgeSmall className={styles.lock} />}
      <span className={styles.words}>
        <bdi className={styles.title}>{app.name}</bdi>
        {isVideo && (
          <span className={styles.runs}>{runCountLabel(formatCompactNumber(app.useTotal ?? 0, 1))}</span>
        )}
      </span>
    </button>
  )
}
