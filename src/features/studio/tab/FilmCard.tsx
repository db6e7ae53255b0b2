/*
 * Shows one film template as a card whose cover plays while it is in view, with its name, its
 * number of uses and a badge if it is locked. The record from the list passes through
 * `useTemplate` first, and the drawing, the lock and the tap all work with what that returns. A
 * tap needs a login before it is reported and handed to `onOpen`.
 */
import { useEffect, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { playInView } from '#/domain/apps/cards/playInView'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useTemplate } from '../faceswap/liveTemplates'
import { useIsTemplateLocked } from '../faceswap/SwapButton'
import styles from './GalleryRow.module.css'

/**
 * Given to `coverUrl` for the poster, which stands in until the film can be shown.
 */
const CARD_PX = 124
/**
 * The share handed to `playInView`: a fifth.
 */
const PLAYED_SHARE = 0.2
/** Stands for a label in events. */
const COLLECTION = '_Collection'

interface FilmCardProps {
  template: FaceSwapTemplate
  galleryId: Id
  onOpen: (template: FaceSwapTemplate) => void
}

/** A film that takes a face, in the strip of its gallery. */
export function FilmCard({ template: record, galleryId, onOpen }: FilmCardProps) {
  // The prop is renamed to `record` so that `template` below means the value from the hook. Using
  // `record` further down would bypass it.
  const template = useTemplate(record)
  const isLocked = useIsTemplateLocked(template)
  const coverRef = useRef<HTMLDivElement>(null)
  const { id, name, url, useCount } = template

  // Runs after the first render, when the cover is in the page and its video can be found. What
  // `playInView` returns becomes the cleanup on unmount. With the empty dependency list, a video
  // element put in later would not be picked up. A cover without a video is left alone.
  useEffect(() => {
    const video = coverRef.current?.querySelector('video')
    return video ? playInView(video, PLAYED_SHARE) : undefined
  }, [])

  function open() {
    // Both the event and `onOpen` sit inside the callback, so a tap that ends at the login is not
    // counted as a selected film.
    requireLogin('create_click', () => {
      tracker.action.template_video_select({
        template_id: id,
        video_tag_id: COLLECTION,
        video_tag_name: COLLECTION,
        gallery_id: galleryId,
      })
      onOpen(template)
    })
  }

  return (
    <button type="button" className={styles.card} onClick={open}>
      <CoverMedia
        ref={coverRef}
        src={joinStaticBase(url)}
        poster={coverUrl(template.coverUrl, CARD_PX)}
        isHeld
        videoProps={{ loop: true }}
        className={styles.cover}
      />
      <SvgIcon icon="base-videoMark" size={20} className={styles.mark} />
      {isLocked && <UseLimitVipBadgeSmall className={styles.lock} />}
      <span className={styles.words}>
        <bdi className={styles.title}>{name}</bdi>
        <span className={styles.runs}>{runCountLabel(formatCompactNumber(useCount, 1))}</span>
      </span>
    </button>
  )
}
