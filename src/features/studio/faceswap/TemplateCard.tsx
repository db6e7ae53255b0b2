/*
 * Draws one film of a wall: a moving cover with its marks, the name, the number of runs and a
 * button to create. The record from the list passes through useTemplate first, and what is drawn
 * comes from the result. The cover's element is handed to the observer that all cards share, which
 * is how playback follows the scrolling. Opening and creating are left to the callbacks of the
 * wall.
 */
import { type MouseEvent, useEffect, useRef } from 'react'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { CreateButton } from '#/domain/apps/cards/CreateButton'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { placeCountLetter, runCountLabel } from '#/foundation/i18n/runCountLabel'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { PopupId } from '#/foundation/popupIds'
import { WallCard } from '#/navigation/WallCard'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { feedVideoAutoplay } from '#/ui-kit/media/feedVideoAutoplay'
import { useTemplate } from './liveTemplates'
import { useIsTemplateLocked } from './SwapButton'
import styles from './TemplateCard.module.css'

interface TemplateCardProps {
  template: FaceSwapTemplate
  /** In CSS pixels. */
  width: number
  /**
   * Counted from 1: TemplateWall passes index + 1. It ends up in data-idx on the observed element.
   */
  position: number
  onOpen: () => void
  /** Chooses a face without leaving the wall. */
  onCreate: () => void
}

/** A film in a wall. It plays without sound while it is in view. */
export function TemplateCard({ template: record, width, position, onOpen, onCreate }: TemplateCardProps) {
  const template = useTemplate(record)
  // Changes the look alone: a badge on the cover and the state of the button. onCreate is handed
  // on whether the film is locked or not.
  const isLocked = useIsTemplateLocked(template)
  const mediaRef = useRef<HTMLDivElement>(null)
  const { id, name, url, useCount } = template
  // A missing count is shown as 0. The same short text feeds the visible number and the spoken
  // label, so the two cannot differ.
  const runs = formatCompactNumber(useCount || 0, 1)

  // The element is kept in a constant because React has emptied the ref by the time the cleanup
  // runs on unmount. Without unobserve, the shared observer would go on holding cards that have
  // left the wall.
  useEffect(() => {
    const media = mediaRef.current
    if (!media) return
    feedVideoAutoplay.observer.observe(media)
    return () => feedVideoAutoplay.observer.unobserve(media)
  }, [])

  // The click goes to captureLabelFromClick before onOpen, since the wall's handler reads
  // tagContext() straight away. Keep this order.
  function open(event: MouseEvent) {
    captureLabelFromClick(event)
    onOpen()
  }

  // The card takes its proportions from the film's own width and height. The width prop serves
  // just to ask coverUrl for a fitting picture.
  return (
    <WallCard
      to={PopupId.FaceSwapDetailPopup}
      params={{ faceSwapId: id }}
      onOpen={open}
      width={template.width}
      height={template.height}
      picture={
        <div ref={mediaRef} data-idx={position} className={styles.media}>
          <CoverMedia
            src={joinStaticBase(url)}
            poster={coverUrl(template.coverUrl, width)}
            isHeld
            videoProps={{ loop: true }}
            className={styles.media}
          />
          <SvgIcon icon="base-videoMark" size={20} className={styles.mark} />
          {isLocked && <UseLimitVipBadgeSmall className={styles.lock} />}
        </div>
      }
      words={<h2 className={styles.name}>{name || i18n.get('Studio_Faceswap_Title')}</h2>}
    >
      <p className={styles.facts}>
        <SvgIcon icon="studio-facewap" size={14} className={styles.sign} />
        <span className={styles.kind}>{i18n.get('Studio_Faceswap_Title')}</span>
        <span role="img" className={styles.runs} aria-label={runCountLabel(runs)}>
          <SvgIcon icon="base-heat" size={12} />
          {placeCountLetter(runs)}
        </span>
      </p>
      <CreateButton isLocked={isLocked} size="mini" block className={styles.create} onClick={onCreate} />
    </WallCard>
  )
}
