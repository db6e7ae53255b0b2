/*
 * Shows one result of a test run, as a video or as a picture, on a card that is laid out by the
 * ratio of its media. For a picture, a badge switches the result card between plain display and a
 * preview played with the inputs. Those inputs are read from the work together with the form's
 * present content, and the badge is left out when they hold nothing to show.
 */
import { type CSSProperties, useState } from 'react'
import { useFormDraft } from '#/domain/build/form/formDraft'
import type { VersionWorkImage } from '#/domain/build/versionWorks'
import { type Result, readDraftInputs } from '#/domain/runs/model/readResult'
import { ResultVideo } from '#/domain/runs/ResultVideo'
import { TaskResultImageCard } from '#/domain/runs/TaskResultImageCard'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { useMediaRatio } from '#/ui-kit/media/useMediaRatio'
import styles from './TrialWork.module.css'

const WATERMARK_DISTANCE = '40'
const ICON_PX = 20

interface TrialWorkProps {
  work: Result
  image: VersionWorkImage
  /** It is in view. */
  isShown: boolean
}

/** One result of a test run, as large as it goes, and on demand what it was made from. */
export function TrialWork({ work, image, isShown }: TrialWorkProps) {
  const items = useFormDraft(state => state.content)
  // Only the picture takes these along; the video plays from its url as it is.
  const watermarkProps = useWatermarkParams({ dy: WATERMARK_DISTANCE })
  const [isPreview, setIsPreview] = useState(false)
  const { url, width, height, coverImage } = image
  // The recorded size gives the starting figure: 1024 by 768 is about 1.33. What comes back
  // reaches the stylesheet as --ratio, and watchMedia has to be spread on the card around the
  // media.
  const { ratio, watchMedia } = useMediaRatio(width / height, `.${MarkerClass.resultMedia}`)
  const inputs = readDraftInputs(work, JSON.stringify(items))
  // Empty texts do not count: without images, texts of '' and '' leave the badge out, while a
  // single filled one brings it in.
  const hasInputs = inputs.images.length > 0 || inputs.texts.some(Boolean)
  return (
    <div className={styles.page}>
      <div className={styles.card} style={{ '--ratio': ratio } as CSSProperties} {...watchMedia}>
        {isVideoFileName(url) ? (
          // It waits to be started, and ends when one goes on.
          <ResultVideo key={String(isShown)} src={url} poster={coverImage} isPlaying={false} />
        ) : (
          <>
            <TaskResultImageCard
              resultImage={cdnImageUrl(url, { watermarkProps })}
              inputs={inputs}
              isPlay={isPreview}
              showTransparentBackground={/\.png$/i.test(url)}
            />
            {hasInputs && (
              <PictureBadge
                size={40}
                className={styles.preview}
                aria-pressed={isPreview}
                aria-label={i18n.get('Build_BuildPage_PreviewApp_Title')}
                onClick={() => setIsPreview(!isPreview)}
              >
                <SvgIcon icon="base-compare" size={ICON_PX} />
              </PictureBadge>
            )}
          </>
        )}
      </div>
    </div>
  )
}
