/*
 * Draws one app as a card: up to five of its samples in a scrolling track, thumbnails from three
 * samples on, then the author, the run count and the buttons for like, share and create. useSlides
 * holds the index in view; the timer and the thumbnails move it through showSlide, and scrolling
 * by hand reports to it through follow. A touch of the track or a press on a thumbnail stops the
 * timer for as long as the card stays mounted.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { CardLikeIcon } from '#/domain/apps/cards/CardLikeIcon'
import { CreateButton } from '#/domain/apps/cards/CreateButton'
import { useAppCardQuickCreate } from '#/domain/apps/cards/useAppCardQuickCreate'
import { AppSampleCover } from '#/domain/apps/cover/AppSampleCover'
import { coverRatio } from '#/domain/apps/cover/coverRatio'
import { useApp } from '#/domain/apps/liveApps'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { pressAppLike } from '#/domain/apps/pressAppLike'
import { AuthorLink } from '#/domain/people/AuthorLink'
import { useAppShare } from '#/domain/share/useAppShare'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { useIsCovered } from '#/navigation/useIsCovered'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { useSlides } from '#/ui-kit/hooks/useSlides'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AppCarouselCard.module.css'

const MAX_SLIDES = 5
/** Two can be told apart without thumbnails. */
const FEWEST_THUMBS = 3
const SLIDE_MS = 2000
const ICON_PX = 24
const THUMB_PX = '88'
const ORIGIN = 'topicApp'

interface AppCarouselCardProps {
  data: AppCardData
  /** Its samples pass by themselves until somebody touches them. */
  isPlaying: boolean
}

/** An app shown by several of its samples, in the colours of the one in view. */
export function AppCarouselCard({ data, isPlaying }: AppCarouselCardProps) {
  const app = useApp(data)
  // Track, thumbnails and the slide count all work from this cut list, so their indexes agree: an
  // app with eight samples shows its first five here and counts five in useSlides.
  const samples = app.samples.slice(0, MAX_SLIDES)
  const tracking = useTrackingParams()
  // A tap on the link goes through openApp, while the create button takes its own way in create
  // below. isLocked decides the tag on the picture as well as the button's look.
  const { isLocked, openApp } = useAppCardQuickCreate({ data: app, origin: ORIGIN })
  const { isShareable, isSharing, share } = useAppShare(app)
  const { trackRef, index, showSlide, follow } = useSlides<HTMLDivElement>(samples.length)
  const [isTouched, setIsTouched] = useState(false)
  const isCovered = useIsCovered()
  // All four have to hold. A single sample has nothing to pass to, and a covered card would move
  // unseen; once uncovered, it goes on unless it was touched.
  const isPassing = isPlaying && !isTouched && !isCovered && samples.length > 1

  // An effect event reads the index of the latest render, so the timer needn't be set anew after
  // each slide. With five samples, index 4 leads to 5 % 5 = 0, the first one again.
  const showNext = useEffectEvent(() => showSlide((index + 1) % samples.length))
  useEffect(() => {
    // The wish for less motion is asked when the effect runs, so a change of it counts from the
    // next start on. It stops only the passing by itself; thumbnails still work.
    if (!isPassing || wantsLessMotion()) return
    const timer = setInterval(showNext, SLIDE_MS)
    // Runs when isPassing turns false and when the card leaves. Without it each new start would
    // add another timer, and the slides would move at uneven times.
    return () => clearInterval(timer)
  }, [isPassing])

  // The tracking values are spread first, so the card's own data, source and trace info win where
  // names meet.
  const create = () =>
    openStack(PopupId.AppDetail, {
      ...tracking,
      data: app,
      source: 'appCard',
      aiRecTraceInfo: app.resource.aiRecTraceInfo,
    })

  return (
    <article className={styles.card} aria-label={app.name}>
      <ScreenLink
        to={PopupId.AppDetailPage}
        params={{ pubId: app.resource.shortId }}
        className={styles.link}
        onOpen={openApp}
      >
        <div className={styles.media}>
          {/* A row that scrolls would be a stop of its own for Tab, inside the link that it belongs to. */}
          <div
            ref={trackRef}
            className={styles.track}
            tabIndex={-1}
            aria-hidden
            onScroll={follow}
            onPointerDown={() => setIsTouched(true)}
          >
            {samples.map((sample, at) => (
              <AppSampleCover
                key={sample.sampleImg}
                image={sample}
                data={at === 0 ? app : undefined}
                alt={at === 0 ? app.name : ''}
                className={styles.slide}
                style={{ aspectRatio: coverRatio(app.resource) }}
              />
            ))}
          </div>
          <VipTag vipTag={isLocked} size={20} className={styles.vip} />
        </div>
        <h2 dir="auto" className={styles.name}>
          {app.name}
        </h2>
      </ScreenLink>
      {samples.length >= FEWEST_THUMBS && (
        <div className={styles.thumbs}>
          {samples.map((sample, at) => (
            <button
              key={sample.sampleImg}
              type="button"
              className={styles.thumb}
              aria-label={`${at + 1} / ${samples.length}`}
              aria-current={at === index}
              onClick={() => {
                // Ends the passing before the chosen sample is shown; otherwise the next tick of
                // the timer would carry the user away from it within two seconds.
                setIsTouched(true)
                showSlide(at)
              }}
            >
              <img
                src={cdnImageUrl(sample.coverImage || sample.sampleImg, { resize: THUMB_PX })}
                alt=""
                loading="lazy"
              />
            </button>
          ))}
        </div>
      )}
      <div className={styles.facts}>
        {app.user && <AuthorLink user={app.user} tab="favorite-app" />}
        <span>{runCountLabel(formatCompactNumber(app.useTotal || 0, 1))}</span>
      </div>
      <div className={styles.actions}>
        <button
          type="button"
          className={styles.action}
          aria-pressed={app.isFavored}
          onClick={() => pressAppLike(app)}
        >
          <CardLikeIcon isActive={app.isFavored} size={ICON_PX} />
          <CompactNumber num={app.favoriteTotal || 0} />
        </button>
        {isShareable && (
          <button type="button" className={styles.action} disabled={isSharing} onClick={() => void share()}>
            <SvgIcon icon="base-share" size={ICON_PX} aria-label={i18n.get('Business_Share_Action')} />
          </button>
        )}
        <CreateButton
          isLocked={isLocked}
          type={isLocked ? 'primary' : 'secondary'}
          className={styles.create}
          onClick={create}
        />
      </div>
    </article>
  )
}
