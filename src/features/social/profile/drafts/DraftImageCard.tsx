/*
 * Draws one result as a button, with a still picture or a video that plays by itself, and hands a
 * press to `onClickCard`. `useDraftUrls` supplies the addresses and tells whether the result is a
 * video. The same addresses go into the `DraftMedia` that is passed on, together with the button
 * element, so a viewer can start from what is on the screen. The card keeps no selection state of
 * its own: `delEnable` and `delSelect` decide the checkbox and `aria-pressed`.
 */
import type { ComponentProps } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { getDownloadScene } from '#/domain/runs/model/emojiComposite'
import type { Result } from '#/domain/runs/model/readResult'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl, scaleWatermarkOffset } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './DraftImageCard.module.css'

const THUMBNAIL_WIDTH = '360'
/**
 * Goes to the thumbnail as it is. For the full-size address it is first put through
 * `scaleWatermarkOffset`.
 */
const WATERMARK_DISTANCE = '20'
const MARK_PX = 24
const CHECKERS_PX = 17

export interface DraftMedia {
  imageInfo: Result
  thumbnailSrc: string
  hiResSrc: string
  /** The card's own picture. */
  element: HTMLElement
}

interface DraftImageCardProps extends Omit<ComponentProps<'button'>, 'children'> {
  pictureInfo: Result
  /** Results are being selected, and this one can be. */
  delEnable: boolean
  delSelect: boolean
  /**
   * Called for clicks while selecting too; whether anything opens then is up to the caller.
   */
  onClickCard: (media: DraftMedia) => void
}

/** One result among the drafts. */
export function DraftImageCard({
  pictureInfo,
  delEnable,
  delSelect,
  onClickCard,
  className,
  ...rest
}: DraftImageCardProps) {
  const { width, height, appInfo } = pictureInfo
  const { thumbnailSrc, hiResSrc, isVideo } = useDraftUrls(pictureInfo)
  const kind = i18n.get(isVideo ? 'Workflow_Video_Stitcher_Text' : 'Common_Picture_Label')

  // `rest` is spread before `className`, `style` and `onClick`, so a caller can add press handlers
  // but can't replace the click. It comes after the aria attributes, which a caller can therefore
  // override.
  return (
    <button
      type="button"
      aria-label={appInfo?.name ? `${kind}: ${appInfo.name}` : kind}
      aria-pressed={delEnable ? delSelect : undefined}
      {...rest}
      className={classNames(styles.card, className)}
      style={{ aspectRatio: `${width} / ${height}` }}
      onClick={({ currentTarget: element }) =>
        onClickCard({ imageInfo: pictureInfo, thumbnailSrc, hiResSrc, element })
      }
    >
      {isVideo ? (
        <AutoplayMedia
          src={hiResSrc}
          alt=""
          videoParam={{ poster: thumbnailSrc, loop: true }}
          className={styles.media}
        />
      ) : (
        <BaseImage
          src={thumbnailSrc}
          alt=""
          draggable={false}
          opacityAnimation
          transparentBackground={CHECKERS_PX}
          className={styles.media}
        />
      )}
      {isVideo && <SvgIcon icon="base-videoMark" size={20} className={styles.video} />}
      {delEnable && (
        <SvgIcon
          icon={delSelect ? 'base-checkBox-select' : 'base-checkBox-normal'}
          size={MARK_PX}
          className={styles.mark}
        />
      )}
    </button>
  )
}

/**
 * The full-size address has to come first: its file name decides `isVideo`, and that decides
 * whether the thumbnail gets a watermark.
 */
function useDraftUrls(record: Result) {
  const hasNoWatermark = useCreditsStore(state => state.isVIP || state.userBenefits.noWatermark)
  const watermark = useWatermarkParams({ dy: WATERMARK_DISTANCE, scene: getDownloadScene(record) })
  // Without a watermark the falsy value passes through. Otherwise this is a copy with another
  // `dy`, so the thumbnail's own parameters keep theirs.
  const fullWatermark = watermark && { ...watermark, dy: scaleWatermarkOffset(record, WATERMARK_DISTANCE) }
  const hiResSrc = cdnImageUrl(record.url, { watermarkProps: fullWatermark })
  const isVideo = isVideoFileName(hiResSrc)
  const thumbnail = cdnImageUrl(record.stillUrl, {
    resize: THUMBNAIL_WIDTH,
    // The video itself has no mark: its first picture would lose it as it starts.
    watermarkProps: isVideo ? undefined : watermark,
  })
  // The host marks what it saves of the page itself.
  const hostMark =
    platform.isInApp && !hasNoWatermark ? `${thumbnail.includes('?') ? '&' : '?'}withWaterMark=true` : ''
  // The mark for the host joins a query that is there or starts one: `a.jpg` becomes
  // `a.jpg?withWaterMark=true`, and `a.jpg?w=360` becomes `a.jpg?w=360&withWaterMark=true`. It is
  // empty outside the app and for users who have no watermark.
  return {
    thumbnailSrc: thumbnail + hostMark,
    hiResSrc,
    isVideo,
  }
}
