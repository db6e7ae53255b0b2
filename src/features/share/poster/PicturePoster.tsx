/*
 * Fits a picture into the poster card at the card's full width. The height comes from a ratio,
 * first taken from the shared scale and then from the loaded picture itself, and it is capped at
 * what posterSize allows.
 */
import { type SyntheticEvent, useState } from 'react'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { PosterScale } from '#/domain/apps/model/resultSize'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { classNames } from '#/ui-kit/classNames'
import styles from './PicturePoster.module.css'
import { CARD_WIDTH_PX, posterSize } from './posterSize'

/**
 * Splits at the underscore: '3_4' gives 3 / 4 = 0.75. A missing scale counts as square.
 */
function ratioOf(scale: PosterScale = PosterScale.Scale1_1) {
  const [width, height] = scale.split('_').map(Number)
  return width / height
}

/** A whole picture. One that is too tall for the card floats on its own colours. */
export function PicturePoster({ data: { imageSrc = '', scale } }: { data: ShareDetail }) {
  const [ratio, setRatio] = useState(() => ratioOf(scale))
  const { maxContentHeight } = posterSize()
  // At a width of 300 and a ratio of 0.75 the picture needs 400. With a limit of 360 it floats in
  // a frame 360 high.
  const fullHeight = CARD_WIDTH_PX / ratio
  const isFloating = fullHeight > maxContentHeight

  function measure({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    setRatio(currentTarget.naturalWidth / currentTarget.naturalHeight)
  }

  return (
    <div
      className={classNames(styles.frame, isFloating && styles.floating)}
      style={{ height: Math.min(fullHeight, maxContentHeight) }}
    >
      {isFloating && <ColorBackdrop src={imageSrc} className={styles.ground} />}
      <img className={styles.picture} src={imageSrc} crossOrigin="anonymous" alt="" onLoad={measure} />
    </div>
  )
}
