/*
 * Shows the first few pictures and words that went into a result, videos among them as video
 * elements, and renders nothing when there are neither.
 */
import type { Result } from '#/domain/runs/model/readResult'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import styles from './TaskInputsStrip.module.css'

const PICTURE_PX = 44

interface TaskInputsStripProps {
  result: Pick<Result, 'inputs'>
  /** How many pictures at most, and how many texts. */
  count?: number
  className?: string
}

/** What a result was made from, at a glance. Presses go through to what lies below. */
export function TaskInputsStrip({ result: { inputs }, count = 2, className }: TaskInputsStripProps) {
  const pictures = inputs.images.slice(0, count)
  // Blank texts go before the cut, so they take no place: '', ' cat ' and 'dog' with a count of 2
  // give "cat · dog".
  const words = inputs.texts
    .map(text => text.trim())
    .filter(Boolean)
    .slice(0, count)
  // With a count of 1 there is room for one thing, and a picture goes before words. From 2 on both
  // are shown, up to that count of each.
  const hasWords = words.length > 0 && (count > 1 || pictures.length === 0)
  if (pictures.length === 0 && !hasWords) return null
  return (
    <div className={classNames(styles.strip, className)}>
      {pictures.map(url =>
        isVideoFileName(url) ? (
          <video key={url} src={url} preload="metadata" muted playsInline className={styles.picture} />
        ) : (
          <img
            key={url}
            src={fittingImageUrl(url, PICTURE_PX)}
            alt={i18n.get('Common_Picture_Label')}
            className={styles.picture}
          />
        ),
      )}
      {hasWords && (
        <p dir="auto" className={styles.words}>
          {words.join(' · ')}
        </p>
      )}
    </div>
  )
}
