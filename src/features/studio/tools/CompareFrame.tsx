/*
 * Lays a photo over its result and fades between them by class. Once the result is there and the
 * frame is not small, the photo gets the `gone` class, and holding the frame or the button takes
 * it away again. Pointer, key and hold all meet in isHeld, and each start of a hold reports
 * through onCompare.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { attachHold } from '#/ui-kit/media/attachHold'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import styles from './CompareFrame.module.css'

const BADGE_PX = 44
const PRESS_KEYS = ['Enter', ' ']

interface CompareFrameProps {
  photo?: string
  result?: string
  /** Steps aside while something is being made of it. */
  isSmall: boolean
  onResultLoad?: () => void
  onResultError?: (event: SyntheticEvent<HTMLImageElement>) => void
  /** The photo is looked at again. */
  onCompare?: () => void
}

/** The photo, and over it what became of it. Whoever holds the picture, or its button, sees the photo again. */
export function CompareFrame({
  photo,
  result,
  isSmall,
  onResultLoad,
  onResultError,
  onCompare,
}: CompareFrameProps) {
  // Unknown until the photo has loaded; until then the frame carries the `unknown` class.
  const [ratio, setRatio] = useState<number>()
  const [isHeld, setIsHeld] = useState(false)
  const frameRef = useRef<HTMLDivElement>(null)
  // While this is false the photo stays on top, which hides a result that is still loading.
  const canCompare = !isSmall && result !== undefined

  // An effect event sees the latest onCompare, so a new callback from the parent doesn't detach
  // and attach the hold again.
  const hold = useEffectEvent(() => {
    setIsHeld(true)
    onCompare?.()
  })
  useEffect(() => {
    const frame = frameRef.current
    // Ending comparison, as when the frame turns small, runs the cleanup from attachHold, and no
    // new hold is attached.
    if (!frame || !canCompare) return
    return attachHold(
      frame,
      () => hold(),
      () => setIsHeld(false),
    )
  }, [canCompare])

  function measure({ currentTarget: { naturalWidth, naturalHeight } }: SyntheticEvent<HTMLImageElement>) {
    // 4000 by 3000 gives 1.33. A picture without a size of its own gives 0 / 0, which is NaN, and
    // falls back to a square.
    setRatio(naturalWidth / naturalHeight || 1)
  }

  function press(event: KeyboardEvent) {
    // A key held down fires again and again; only the first press counts as a look at the photo.
    if (!PRESS_KEYS.includes(event.key) || event.repeat) return
    // Keeps the space bar from scrolling the page.
    event.preventDefault()
    setIsHeld(true)
    onCompare?.()
  }

  return (
    <div className={styles.place}>
      <div
        ref={frameRef}
        className={classNames(styles.frame, ratio === undefined && styles.unknown, isSmall && styles.small)}
        style={{ '--ratio': ratio } as CSSProperties}
      >
        <TransparencyBackdrop sameLayer />
        {result && (
          <img
            key={result}
            src={result}
            alt={i18n.get('Common_Picture_Label')}
            className={classNames(styles.picture, MarkerClass.resultMedia)}
            draggable={false}
            onLoad={onResultLoad}
            onError={onResultError}
          />
        )}
        <img
          src={photo}
          alt=""
          className={classNames(styles.picture, styles.photo, canCompare && !isHeld && styles.gone)}
          draggable={false}
          onLoad={measure}
        />
        {canCompare && (
          <PictureBadge
            size={BADGE_PX}
            className={styles.compare}
            aria-label={i18n.get('Build_BuildPage_PreviewApp_Title')}
            aria-pressed={isHeld}
            onPointerDown={() => {
              setIsHeld(true)
              onCompare?.()
            }}
            onPointerUp={() => setIsHeld(false)}
            onPointerLeave={() => setIsHeld(false)}
            onPointerCancel={() => setIsHeld(false)}
            onKeyDown={press}
            onKeyUp={() => setIsHeld(false)}
            onClick={() => {}}
          >
            <SvgIcon icon="base-compare" size={22} />
          </PictureBadge>
        )}
      </div>
    </div>
  )
}
